using System.Numerics;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale;

/// <summary>A board and a move on it that shows something worth looking at.</summary>
public sealed class KeyMoment : Asset
{
    public required Match3Level Level { get; set; }

    /// <summary>The position of a tap ("3 2") or, with another one behind it, of a swap ("3 2 4 2"); none: nothing is done.</summary>
    public int[] Move { get; set; } = [];

    /// <summary>Frames between two pictures, and how many there are.</summary>
    public int Every { get; set; } = 4;

    public int Pictures { get; set; } = 18;
}

/// <summary>Makes a sheet of pictures for each key moment of the board.</summary>
static class KeyMoments
{
    [Option("Saves a sheet of pictures for each key moment of the board (or those whose names begin so: FOLDER=combo) into a folder, and ends")]
    static void Moments(string folder) => SaveAll(folder).Forget("Key moments");

    static async Task SaveAll(string folder)
    {
        var (path, start) = folder.Split('=') is [var first, var second] ? (first, second) : (folder, "");
        Directory.CreateDirectory(path);
        Scenes.Load(SceneObject.NewTemplate("Stage"));
        Assets.Load<BaseMatch3Settings>("match3/settings").SetAsInstance();
        await new ServiceProvider(new GameSettings { ServiceTypes = ["MomentBoard", "Match3EffectsService", "BoardFeedback", "HapticService"], ServiceTemplates = [Assets.Load<SceneObject>("match3/effects"), Assets.Load<SceneObject>("match3/feedback")] }).InitServicesAsync();
        foreach (var moment in Assets.LoadAll<KeyMoment>("moments").ToArray())
        {
            var name = moment.Key.Split('/')[^1];
            if (name.StartsWith(start, StringComparison.Ordinal)) await Save(moment, Path.Combine(path, name + ".png"));
        }
        App.Quit();
    }

    static async Task Save(KeyMoment moment, string file)
    {
        var service = Service.Get<MomentBoard>();
        EngineLog.Info(file);
        var board = service.Begin(moment.Level);
        Service.Get<Match3EffectsService>().WarmupEffects();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Background = Color.Parse("#9CC8E8");
        var size = moment.Level.Bounds.Size;
        await Wait.Frames(45);
        if (moment.Move is [var x, var y]) board.SetPendingTap((x, y));
        else if (moment.Move is [var fromX, var fromY, var toX, var toY]) board.SetPendingSwap(service.BoardController!.BoardState.Tiles[fromX, fromY]!, (toX, toY));
        await FilmStrip.Save(camera, () => new Vector2(size.X - 1, 1 - size.Y) / 2, Math.Max(size.X, size.Y) + 1.4f, moment.Every, moment.Pictures, file);
        service.End();
        Service.Get<Match3EffectsService>().ClearAllEffects();
        Service.Get<Match3EffectsService>().CleanupEffects();
        camera.Object.Destroy();
    }
}

public sealed class MomentBoard : IServiceStandard, IMatch3Service
{
    CancellationTokenSource level = new();
    IDisposable? frames;

    public CoreMatch3Settings settings => CoreMatch3Settings.Instance;
    public ViewLibrary ViewLibrary => Assets.Load<ViewLibrary>("match3/view-library");
    public BoardUI? BoardUI { get; private set; }
    public BoardController? BoardController { get; private set; }
    public bool AllowMovesWhileCascading => true;
    public bool AutoWin => false;
    public void InitEssentials() { }
    public void InitFinal() { }

    public BoardUI Begin(Match3Level played)
    {
        level = new();
        var view = new AnimatedBoardView();
        BoardController = new(played, view, 7);
        BoardUI = new(BoardController, ViewLibrary, ViewLibrary.GetNewBoardContainer());
        view.SetBoardUI(BoardUI);
        frames = FrameLoop.Each(FramePoint.Update, BoardUI.UpdateViews);
        EventManager.Fire(this, new Match3BoardCreated());
        BoardUI.RunGame(level.Token).Forget("Moment");
        return BoardUI;
    }

    public void End()
    {
        level.Cancel();
        BoardController!.EndGame();
        BoardUI!.DestroyBoard();
        BoardUI.BoardContainer.Destroy();
        frames!.Dispose();
        (BoardUI, BoardController) = (null, null);
    }
}
