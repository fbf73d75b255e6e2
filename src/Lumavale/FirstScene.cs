using Lumavale.Framework;

namespace Lumavale;

/// <summary>What the player sees first.</summary>
static class FirstScene
{
    [Option("Begins with this template instead of the whole game, such as start/town")]
    internal static string Scene = "framework/first-scene";

    public static void Open() => GameStart.Open(Scene);
}
