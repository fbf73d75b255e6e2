namespace Lumavale.Framework;

/// <summary>Opens the first scene, and once more from the beginning when a start has failed.</summary>
public static class GameStart
{
    static string firstScene = "";
    static IDisposable? restart;

    /// <summary>The engine must run.</summary>
    public static void Open(string scene = "framework/first-scene")
    {
        firstScene = scene;
        Scenes.Load(Assets.Load<SceneObject>(scene));
    }

    /// <summary>Ends all that runs when this frame is over, saves it, and starts anew.</summary>
    public static void Restart() => restart ??= FrameLoop.Each(FramePoint.EndOfFrame, () =>
    {
        restart?.Dispose();
        restart = null;
        FrameLoop.Start();
        Open(firstScene);
    });
}
