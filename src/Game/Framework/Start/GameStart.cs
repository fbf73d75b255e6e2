namespace Lumavale.Framework;

/// <summary>Opens the first scene, and restarts the game when a start has failed.</summary>
public static class GameStart
{
    static string firstScene = "";
    static bool isRestarting;

    /// <summary>Opens a scene as the first one. The engine must be running.</summary>
    public static void Open(string scene = "framework/first-scene")
    {
        firstScene = scene;
        Scenes.Load(Assets.Load<SceneObject>(scene));
    }

    /// <summary>Opens a scene with nothing but a camera. Venue, board and panels are added later.</summary>
    public static void OpenEmpty(string name) => Scenes.Load(SceneObject.NewTemplate(name)).Add<Camera>().Background = Color.Parse("#8CCBF2");

    /// <summary>Restarts the game at the end of this frame. Whatever runs is saved and ended first.</summary>
    public static void Restart()
    {
        if (isRestarting) return;
        isRestarting = true;
        FrameLoop.Each(FramePoint.EndOfFrame, () =>
        {
            FrameLoop.Start(); // this also forgets the step that is running here
            Open(firstScene);
        });
    }

    [BeforeFirstScene]
    static void Init() => isRestarting = false;
}
