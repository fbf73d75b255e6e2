/*
 * Starts the game from a template path that an option can replace.
 */
using Lumavale.Framework;

namespace Lumavale;

/// <summary>What the player sees first.</summary>
static class FirstScene
{
    /// <summary>
    /// Must be set before Open runs, which passes on its current value.
    /// </summary>
    [Option("Starts with this template in place of the whole game, such as start/town")]
    internal static string Scene = "framework/first-scene";

    public static void Open() => GameStart.Open(Scene);
}
