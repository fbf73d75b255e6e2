/*
 * Times single operations of the board's logic: ticks, a swap, copies and searches for moves. Most
 * work on a settled board from TickBoards that is created once and reused, so a run has to leave
 * it fit for the next. Short operations are repeated 20 or 100 times, and Run returns that number
 * so that the time is divided by it.
 */
using Lumavale.Match3;

namespace Lumavale.Benchmarks;

sealed class RestingTick : Benchmark
{
    readonly BoardState board = TickBoards.Create();

    public override string Name => "board: a tick at rest";

    public override int Run()
    {
        for (var i = 0; i < 100; i++) board.Tick();
        return 100;
    }
}

sealed class FallingTick : Benchmark
{
    readonly BoardState board = TickBoards.Create();

    public override string Name => "board: a tick with falling pieces";

    public override void Prepare()
    {
        // The board must be full and at rest here, as the loops below expect a tile in each cell.
        board.TickUntilRest(false);
        // Three rows of nine are destroyed, 27 of the 81 tiles, so the board has to move before it
        // rests again.
        for (var x = 0; x < 9; x++)
            for (var y = 5; y < 8; y++) board.Tiles[x, y]!.DestroyTile(board);
    }

    public override int Run()
    {
        // The number of ticks depends on how the pieces fall, so it is counted. Prepare must leave
        // the board moving, or the time would be divided by 0.
        var ticks = 0;
        for (; !board.AtRest; ticks++) board.Tick();
        return ticks;
    }
}

sealed class LargestChain : Benchmark
{
    BoardController controller = null!;

    public override string Name => "board: the slowest tick, 81 power-ups at once";

    public override void Prepare()
    {
        // The swap uses the power-ups up, so every run needs a new board.
        controller = new(new(), TestBoard.CreateFullOfPowerUps(), []);
        controller.BoardState.TickUntilRest(false);
    }

    public override int Run()
    {
        var tiles = controller.BoardState.Tiles;
        // The swap starts at the middle cell of the nine by nine. Only this call is timed.
        controller.SwapTiles(new(tiles[4, 4]!, tiles[5, 4]!));
        return 1;
    }
}

sealed class CopiedBoard : Benchmark
{
    readonly BoardState board = TickBoards.Create();

    public override string Name => "board: a copy";

    public override int Run()
    {
        // The copies are dropped at once, so garbage collections that they cause can fall into the
        // measured time.
        for (var i = 0; i < 20; i++) board.Clone();
        return 20;
    }
}

sealed class MoveTest : Benchmark
{
    readonly BoardState board = TickBoards.Create();

    public override string Name => "board: is a move possible";

    public override int Run()
    {
        for (var i = 0; i < 20; i++) board.Moves.IsMovePossible();
        return 20;
    }
}

sealed class MoveSearch : Benchmark
{
    /// <summary>
    /// One controller serves all runs, which are comparable only while the search leaves its board
    /// unchanged.
    /// </summary>
    readonly BoardController controller = new(new(), TickBoards.Create(), []);

    public override string Name => "board: a search that plays every move";

    public override int Run()
    {
        new Match3AI(controller).GetPossibleMove(AIMoveSearchType.MostTilesDestroyedOrMatched);
        return 1;
    }
}

static class TickBoards
{
    /// <summary>A full board of 9 by 9 pieces of five colours, at rest.</summary>
    public static BoardState Create()
    {
        var board = TestBoard.Create(1, 5, [.. Enumerable.Repeat(".........", 9)]);
        // Settling happens here, so that no benchmark counts it among its own ticks.
        board.TickUntilRest(false);
        return board;
    }
}
