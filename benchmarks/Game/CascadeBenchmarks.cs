/*
 * Plays one level in the running game and times the frames from a move until the board is calm
 * again. The first Prepare opens the game through Start. Every Prepare then waits for calm and
 * queues a move, and Run steps frames and counts them. DrawnCascadeFrame changes nothing but the
 * display, which it opens in OpenPicture.
 */
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Benchmarks;

/// <summary>A whole frame of the game while pieces fall and burst.</summary>
class CascadeFrame : Benchmark, IDisposable
{
    const float FrameTime = 1 / 60f;

    GameSpecificMatch3Service? match3;

    public override string Name => "level: a frame of a cascade, without a picture";

    /// <summary>
    /// Both halves count: the view must accept input, and the board's own state must have stopped
    /// changing.
    /// </summary>
    bool IsCalm => match3!.BoardUI!.MoveInputAllowed() && match3.BoardController!.BoardState.AtRest;

    /// <summary>
    /// Start calls this after the content folders are open and before the frame loop starts. Left
    /// empty, the game runs without a display.
    /// </summary>
    protected virtual void OpenPicture() { }

    public override void Prepare()
    {
        if (match3 == null) Start();
        StepUntil(() => IsCalm);
        var board = match3!.BoardController!;
        // A turn is added for each move, so that the many runs don't use up the level's turns.
        board.AddTurns(1);
        // Without a possible move nothing is queued, and Run then times a single frame.
        if (new Match3AI(board).GetPossibleMove(AIMoveSearchType.MostTilesDestroyedOrMatched) is not { } move) return;
        if (move.Type == AIMove.MoveType.TapTile) match3.BoardUI!.SetPendingTap(move.TileA);
        else match3.BoardUI!.SetPendingSwap(board.BoardState.Tiles[move.TileA]!, move.TileB);
        // This frame follows the queued move but isn't measured.
        FrameLoop.Step(FrameTime);
    }

    public override int Run()
    {
        int frames = 0;
        // At least one frame runs even on a calm board, so the time is never divided by 0 steps.
        for (; frames == 0 || !IsCalm; frames++) FrameLoop.Step(FrameTime);
        return frames;
    }

    public void Dispose()
    {
        FrameLoop.Stop();
        Display.Close();
        Assets.Close();
        match3 = null;
    }

    void Start()
    {
        MainThread.CollectsWorkers = true;
        TypeTable.Register(typeof(GameSpecificMatch3Service).Assembly);
        TypeTable.Register(typeof(PanelSample).Assembly);
        ContentFolders.Open();
        OpenPicture();
        FrameLoop.Start();
        GameStart.Open();
        // The goals are replaced on a clone, not on the loaded asset.
        var level = Assets.Load<Match3Level>("levels/main/012").Clone();
        level.Goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 50_000)] }]; // nobody wins this
        var place = new SceneObject("Test level");
        Scenes.Keep(place);
        var testLevel = place.Add<Match3TestLevel>();
        testLevel.TestLevel = level;
        testLevel.Seed = 7;
        // The level's view appears some frames after the test level is added. StepUntil throws if
        // it is still missing after 3600 frames.
        StepUntil(() => Service.TryGet<GameSpecificMatch3Service>() is { BoardUI: not null });
        match3 = Service.Get<GameSpecificMatch3Service>();
    }
}

/// <summary>The same frame with its picture, drawn without a graphics card.</summary>
sealed class DrawnCascadeFrame : CascadeFrame
{
    public override string Name => "level: a frame of a cascade, drawn at 720 x 1280";

    protected override void OpenPicture() => Display.Open(new MemorySurface(720, 1280));
}
