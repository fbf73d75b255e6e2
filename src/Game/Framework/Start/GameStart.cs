namespace Lumavale.Framework;

/// <summary>Starts the game with its first scene, and once more from the beginning when a start has failed.</summary>
public static class GameStart
{
    static IDisposable? restart;

    public static void Run()
    {
        FrameLoop.Start();
        Scenes.Load(Assets.Load<SceneObject>("framework/first-scene"));
    }

    /// <summary>Ends all that runs when this frame is over, saves it, and starts anew.</summary>
    public static void Restart() => restart ??= FrameLoop.Each(FramePoint.EndOfFrame, () =>
    {
        restart?.Dispose();
        restart = null;
        Run();
    });
}
