namespace Lumavale.Framework;

/// <summary>Opens the first scene, and once more from the beginning when a start has failed. Its template is only what one sees: what the game runs on comes by itself.</summary>
public static class GameStart
{
    const string WholeGame = "framework/first-scene";

    static string firstScene = "";
    static bool isRestarting;

    /// <summary>The engine must run.</summary>
    public static void Open(string scene = WholeGame)
    {
        firstScene = scene;
        new SceneObject("Startup").Add<GameStartup>();
        var template = Assets.Load<SceneObject>(scene);
        template.GetOrAdd<LocManager>();
        template.GetOrAdd<Camera>();
        Scenes.Load(template);
        if (scene == WholeGame) new SceneObject("Loader").Add<GameFrameworkLoader>();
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
