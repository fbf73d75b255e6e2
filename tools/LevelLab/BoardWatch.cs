using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>
/// Plays moves on a board and checks its rules. The board comes to rest. It neither loses nor doubles pieces and cells. A piece is held only while something
/// holds it. Every possible move is accepted. After a successful shuffle a move is possible. The goals can still be met. If a rule is broken, an error says
/// what happened.
/// </summary>
public sealed class BoardWatch
{
    const int MostTicks = 2_000;

    readonly BoardController controller;
    readonly Action? afterTick;
    readonly HashSet<Tile> pieces = [], cleared = [];
    readonly HashSet<Cell> cells = [];
    readonly GoalWatch goals;

    /// <param name="afterTick">Called after each tick, for example to run the frames of a view.</param>
    public BoardWatch(BoardController controller, Action? afterTick = null)
    {
        this.controller = controller;
        this.afterTick = afterTick;
        goals = new(controller);
        Board.TileDestroyed += tile =>
        {
            pieces.Remove(tile);
            if (!cleared.Add(tile)) Fail($"{tile} was cleared twice");
        };
        Meet();
    }

    BoardState Board => controller.BoardState;

    /// <summary>Makes one of the possible moves; false when there is none, even after a shuffle.</summary>
    public bool MoveByChance(RandomStream chance)
    {
        while (!Board.Moves.IsMovePossible())
        {
            if (!Board.Moves.ShuffleUntilPossibleMove(true)) return false;
            var (first, last) = Board.PlayArea;
            bool staysAsShuffled = !Board.Matches.MatchAnalyzer.HasMatches(Board.Tiles, first, last);
            Settle();
            if (staysAsShuffled && !Board.Moves.IsMovePossible()) Fail($"A shuffle says that it has helped, and has not: {Board.GetLayoutString(false)}");
        }
        var moves = Match3AI.FindAllPossibleMoves(controller);
        if (moves.Count == 0) Fail("The board says that a move is possible, and the search finds none");
        Move(moves[chance.NextInt(moves.Count)]);
        return true;
    }

    /// <summary>Hits one of the obstacles, so that they go sooner than by matches alone.</summary>
    public void HitByChance(RandomStream chance)
    {
        var obstacles = Board.TilesInPlay.Where(tile => tile is not (StandardColour_Tile or Bomb_Tile)).ToArray();
        if (obstacles.Length == 0) return;
        Board.Damage(obstacles[chance.NextInt(obstacles.Length)].Position, 1);
        Settle();
    }

    /// <summary>Adds a power-up, as the game does when no shuffle helps. A move must be possible after that, unless there was no piece to replace.</summary>
    public void Recover(IReadOnlyList<TileFactory> powerUps)
    {
        if (!Match3InvalidStateRecoveryService.FindPlaces(controller).Any(place => Board.Tiles[place] != null)) return;
        Match3InvalidStateRecoveryService.Recover(controller, powerUps);
        Settle();
        if (!Board.Moves.IsMovePossible()) Fail($"A power-up that was to help is of no use: {Board.GetLayoutString(false)}");
    }

    /// <summary>Counts many cleared pieces of each colour. After that, all curtains must be open and all bottles gone, whatever else is on the board.</summary>
    public void ClearManyPieces()
    {
        foreach (var colour in Enum.GetValues<TileColour>()) Board.AddCounter(ColourCounters.Destroyed(colour), 1_000);
        Settle();
        bool hasCurtain = Board.CellsInPlay.Any(cell => cell is Curtain_Cell && Board.IsInPlay(cell.BoardPosition));
        bool hasBottle = Board.TilesInPlay.Any(tile => tile is SodaBottle_Tile && Board.IsInPlay(tile.Position));
        if (hasCurtain || hasBottle) Fail($"Something waits for pieces that have been cleared: {Board.GetLayoutString(false)}");
    }

    public void Move(AIMove move)
    {
        var tile = Board.Tiles[move.TileA]!;
        var other = Board.Tiles[move.TileB];
        if (move.Type == AIMove.MoveType.TapTile) controller.TapTile(tile);
        else if (!controller.SwapTiles(other != null ? new(tile, other) : new(tile, move.TileB))) Fail($"The board refused {move}");
        Settle();
    }

    /// <summary>Lets the board come to rest, and checks its pieces, cells and goals.</summary>
    public void Settle()
    {
        // At least one tick is needed: a view's animations may end after the last tick, and belts move in the next one.
        for (int tick = 0; tick == 0 || !Board.HasSettled; tick++)
        {
            if (tick == MostTicks) Fail($"No rest after {MostTicks} ticks, {Board.DescribeMotion()}: {Board.GetLayoutString(false)}");
            controller.UpdateBoard();
            afterTick?.Invoke();
            Meet();
        }
        if (Board.TilesCanFall || Board.Spawning.CanSpawnNewTiles()) Fail($"It rests although something can fall or come in: {Board.GetLayoutString(false)}");
        pieces.RemoveWhere(tile => tile.Removed);
        var found = new HashSet<Tile>();
        bool allFallDown = !Board.Positioning.HasNonStandardGravityCells() && !Board.AllCells.Any(cell => cell is Portal_Cell);
        for (int slot = 0; slot < Board.Tiles.Slots.Length; slot++)
        {
            if (Board.Tiles.Slots[slot] is not { } tile) continue;
            if (!Covers(tile, Board.Tiles.PositionOf(slot))) Fail($"{tile} also stands at {Board.Tiles.PositionOf(slot)}");
            found.Add(tile);
            if (!Board.Positioning.CellExistsAtPosition(tile.Position)) Fail($"{tile} stands on nothing");
            if (allFallDown && Floats(tile)) Fail($"{tile} floats: {Board.GetLayoutString(false)}");
            if (CountHolders(tile) != tile.HolderCount) Fail($"{tile} is held by something that is gone: {Board.GetLayoutString(false)}");
        }
        if (!found.SetEquals(pieces)) Fail($"{pieces.Count - found.Count} pieces are lost");
        cells.RemoveWhere(cell => cell.Removed);
        foreach (var cell in cells)
            if (!HasItsSlots(cell)) Fail($"{cell.CellArchetype.Name} at {cell.Position} has lost its place: {Board.GetLayoutString(false)}");
        if (goals.FindFault() is { } fault) Fail($"{fault}: {Board.GetLayoutString(false)}");
    }

    void Meet()
    {
        pieces.UnionWith(Board.AllTiles);
        cells.UnionWith(Board.AllCells);
    }

    // Counts what holds a tile. On a board at rest, only cells at the tile's position and the rules of its own kind may hold it.
    int CountHolders(Tile tile)
    {
        var holders = new HashSet<object>();
        foreach (var position in tile.Covered)
            foreach (var cell in Board.Cells.At(position))
            {
                if (cell == null || !tile.IsHeldBy(cell)) continue;
                if (!Board.CanHold(cell, tile)) Fail($"{tile} is held by {cell}, which is out of play: {Board.GetLayoutString(false)}");
                holders.Add(cell);
            }
        return holders.Count + (tile.IsHeldBy(tile.TileArchetype) ? 1 : 0);
    }

    bool HasItsSlots(Cell cell)
    {
        foreach (var position in cell.Covered)
            if (Board.Tiles.Contains(position) && Board.Cells[new CellPosition(position, cell.Position.Layer)] != cell) return false;
        return true;
    }

    bool Floats(Tile tile)
    {
        var below = tile.Position + (0, 1);
        return tile.CanFall && Board.Positioning.CellCanAcceptTile(below) && !Board.Positioning.TryGetTileAtPosition(below, out _)
            && !Board.Positioning.IsWallAtDirection(tile.Position, Direction.Down);
    }

    static bool Covers(Tile tile, BoardPosition position)
    {
        foreach (var covered in tile.Covered)
            if (covered == position) return true;
        return false;
    }

    static void Fail(string what) => throw new InvalidOperationException(what);
}
