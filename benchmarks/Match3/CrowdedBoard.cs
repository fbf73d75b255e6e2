/*
 * Measures one crowded sample level in two ways: single ticks of a resting board, and a thousand
 * games in parallel. The first read of Level starts the engine and loads the level, so both
 * benchmarks read it in Prepare, outside the measured time.
 */
using Lumavale.Engine;
using Lumavale.LevelLab;
using Lumavale.Match3;

namespace Lumavale.Benchmarks;

/// <summary>Measures a level of nine by nine cells with obstacles of many kinds, without a picture.</summary>
abstract class CrowdedBoard : Benchmark, IDisposable
{
    protected Match3Level Level => field ??= Load();

    public void Dispose()
    {
        FrameLoop.Stop();
        Assets.Close();
    }

    static Match3Level Load()
    {
        ContentFolders.Open();
        TypeTable.Register(typeof(Match3Level).Assembly);
        FrameLoop.Start();
        Assets.Load<CoreMatch3Settings>("match3/settings").SetAsInstance();
        return Assets.Load<Match3Level>("levels/samples/crowded");
    }
}

sealed class CrowdedRestingTick : CrowdedBoard
{
    BoardState? board;

    public override string Name => "kinds: a crowded board's tick at rest";

    public override void Prepare() => board ??= new BoardController(Level, new HiddenBoardView(), 1).BoardState;

    public override int Run()
    {
        for (int i = 0; i < 100; i++) board!.Tick();
        return 100;
    }
}

sealed class CrowdedGames : CrowdedBoard
{
    public override string Name => "kinds: 1,000 games on a crowded board";

    /// <summary>
    /// One run is enough. Its bytes are dropped, as RunOnce counts the allocations of the calling
    /// thread alone while the games run on several.
    /// </summary>
    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) => (RunOnce(Run, out _), 0, null);

    /// <summary>
    /// This loads the level before the parallel games read it, since its getter takes no lock.
    /// </summary>
    public override void Prepare() => _ = Level;

    public override int Run()
    {
        // The games get the numbers 1 to 1000, the same ones in each run.
        Parallel.For(0, 1000, game => _ = new PlayedGame(Level, (uint)game + 1, Players.Ordinary));
        return 1;
    }
}
