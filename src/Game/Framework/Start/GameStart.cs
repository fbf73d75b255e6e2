namespace Lumavale.Framework;

/// <summary>Opens the first scene, and once more from the beginning when a start has failed.</summary>
public static class GameStart
{
    static string firstScene = "";
    static bool isRestarting;

    /// <summary>The engine must run.</summary>
    public static void Open(string scene = "framework/first-scene")
    {
        firstScene = scene;
        Scenes.Load(Assets.Load<SceneObject>(scene));
    }

    /// <summary>A scene with nothing but a camera: venue, board and panels bring themselves.</summary>
    public static void OpenEmpty(string name) => Scenes.Load(SceneObject.NewTemplate(name)).Add<Camera>().Background = Color.Parse("#8CCBF2");

    /// <summary>Ends all that runs when this frame is over, saves it, and starts anew.</summary>
    public static void Restart()
    {
        if (isRestarting) return;
        isRestarting = true;
        FrameLoop.Each(FramePoint.EndOfFrame, () =>
        {
            FrameLoop.Start();
            Open(firstScene);
        });
    }

    [BeforeFirstScene]
    static void Init() => isRestarting = false;
}
