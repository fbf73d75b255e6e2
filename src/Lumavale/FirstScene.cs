using Lumavale.Engine;

namespace Lumavale;

/// <summary>What the player sees first.</summary>
static class FirstScene
{
    [Option("Begins with this template instead of the first scene, such as scenes/square")]
    static string Scene = "scenes/square";

    public static void Open() => Scenes.Load(Assets.Load<SceneObject>(Scene));
}
