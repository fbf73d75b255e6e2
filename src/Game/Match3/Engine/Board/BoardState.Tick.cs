namespace Lumavale.Match3;

// One step of the board, and the question whether it is at rest.
public sealed partial class BoardState
{
    /// <summary>The latest tick in which something was going on. The board rests only after a whole tick without that.</summary>
    uint lastFluxTick;

    bool mustTick;
    int inFluxCounter;
    int activeAnimations;

    /// <summary>Number of the latest walk over the pieces. Each piece keeps the number of the last walk that has met it.</summary>
    uint currentWalk;

    /// <summary>True when the hooks for the first tick after a move must still run.</summary>
    public bool QueueOnTurnImmediateCallbacks { get; set; }

    /// <summary>True when the hooks for the rest after a move must still run.</summary>
    public bool QueueOnTurnCallbacks { get; set; }

    /// <summary>True when nothing moves, animates, waits or holds the board.</summary>
    public bool AtRest
    {
        get
        {
            // A new board can rest before its first tick.
            bool isTickDue = !FirstTick && (mustTick || TickCount - lastFluxTick < 2);
            if (isTickDue) return false;
            if (!Spawning.NoPendingSpawns || Animation.HasActiveTasks) return false;
            if (inFluxCounter != 0 || activeAnimations != 0 || MarkedHomingPositions.Count != 0) return false;
            return !AnyTileMoves() && !AnyCellMoves();
        }
    }

    /// <summary>True when the board is at rest, and what acts after a move, such as belts, has acted, too. Nothing more happens until somebody plays.</summary>
    public bool HasSettled => !Moves.MoveMadeSinceLastRest && AtRest;

    /// <summary>What keeps the board from resting, for the log.</summary>
    public string DescribeMotion()
    {
        var reasons = new List<string>();
        foreach (var tile in AllTiles)
            if (tile.State != TileState.AtRest || tile.Animating) reasons.Add($"{tile}: {tile.State}, {tile.CoreAnimationType}");
        foreach (var cell in AllCells)
            if (cell.State != CellState.AtRest || cell.Animating || cell.TemporarilyPreventFallingCount != 0)
                reasons.Add($"{cell}: {cell.State}, {cell.CoreAnimationType}, held {cell.TemporarilyPreventFallingCount} times");
        if (!Spawning.NoPendingSpawns) reasons.Add("tiles wait to be spawned");
        if (Animation.HasActiveTasks) reasons.Add("a rule waits");
        if (inFluxCounter != 0) reasons.Add($"it is held {inFluxCounter} times");
        if (activeAnimations != 0) reasons.Add($"{activeAnimations} power-ups work");
        if (MarkedHomingPositions.Count > 0) reasons.Add($"{MarkedHomingPositions.Count} flyers are on their way");
        return string.Join("; ", reasons);
    }

    /// <summary>True when some tile can fall now.</summary>
    public bool TilesCanFall
    {
        get
        {
            foreach (var tile in AllTiles)
                if (tile.CanFall && Positioning.TileCanFall(tile)) return true;
            return false;
        }
    }

    /// <summary>
    /// Clears what was matched or destroyed, spawns, resolves one match, lets tiles fall, fills free cells and runs the kinds' hooks, in a
    /// fixed order. At rest it allocates nothing.
    /// </summary>
    public void Tick()
    {
        mustTick = false;
        if (TickCount != lastFluxTick && AnyTileMoves()) lastFluxTick = TickCount;
        RepairPositions();
        ClearMatchedAndDestroyed();
        if (FirstTick) RunStartHooks();
        Spawning.SpawnQueuedTiles();
        Matches.FindNewMatches();
        Positioning.UpdateFallingTiles();
        Spawning.SpawnNewTiles();
        RunTickHooks();

        TickCount++;
        if (QueueOnTurnImmediateCallbacks)
        {
            foreach (var tile in AllTiles) tile.StepsFallen = 0;
            RunTurnHooks(immediate: true);
            QueueOnTurnImmediateCallbacks = false;
        }
        if (QueueOnTurnCallbacks && AtRest)
        {
            RunTurnHooks(immediate: false);
            QueueOnTurnCallbacks = false;
        }
        if (AtRest)
        {
            RunRestHooks();
            Matches.ResetMatchStreak();
        }
    }

    /// <summary>
    /// Runs only the part of a tick in which cleared pieces make room and tiles fall and come in. So a cascade goes on while the player's swap is still shown.
    /// The two swapped tiles stay where they are, and nothing matches before they have changed places.
    /// </summary>
    public void TickFalls(TileSwap swap)
    {
        lastFluxTick = TickCount;
        swap.TileA.Hold(this, TileHold.InPlace);
        swap.TileB?.Hold(this, TileHold.InPlace);
        try
        {
            ClearMatchedAndDestroyed();
            Spawning.SpawnQueuedTiles();
            Positioning.UpdateFallingTiles();
            Spawning.SpawnNewTiles();
        }
        finally
        {
            swap.TileA.Release(this);
            swap.TileB?.Release(this);
        }
        TickCount++;
    }

    /// <summary>Ticks until the board rests. Gives up after <paramref name="tickTimeout"/> ticks if that is above 0, and then returns false.</summary>
    public bool TickUntilRest(bool runAnimations, int tickTimeout = 0)
    {
        var view = Animation.BoardView;
        bool animationsEnabled = view.AnimationsEnabled;
        view.AnimationsEnabled = runAnimations;
        try
        {
            Tick();
            uint start = TickCount;
            while (!AtRest && (tickTimeout < 1 || TickCount - start <= tickTimeout)) Tick();
            return AtRest;
        }
        finally
        {
            view.AnimationsEnabled = animationsEnabled;
        }
    }

    /// <summary>Keeps the board from resting (true), until the same holder calls this again with false, in a <c>finally</c>.</summary>
    public void AddToBoardFluxCounter(bool inFlux) => inFluxCounter += inFlux ? 1 : -1;

    /// <summary>True while a rule waits for something that the player is being shown.</summary>
    public bool IsHeld => inFluxCounter > 0;

    /// <summary>The board ticks at least once more before it rests, also when a rule asks for it within a tick.</summary>
    public void ForceBoardTickBeforeRest() => mustTick = true;

    /// <summary>A running power-up keeps the board busy until its <see cref="PopActiveAnimation"/>, in a <c>finally</c>.</summary>
    public void PushActiveAnimation() => activeAnimations++;

    public void PopActiveAnimation() => activeAnimations--;

    bool AnyTileMoves()
    {
        foreach (var tile in AllTiles)
            if (tile.State != TileState.AtRest || tile.Animating) return true;
        return false;
    }

    bool AnyCellMoves()
    {
        foreach (var cell in AllCells)
            if (cell.State != CellState.AtRest || cell.Animating || cell.TemporarilyPreventFallingCount != 0) return true;
        return false;
    }

    // A rule may have moved a tile to another slot without setting its Position. Such a mistake must not stop the game.
    void RepairPositions()
    {
        for (int x = 0; x < Tiles.Width; x++)
            for (int y = 0; y < Tiles.Height; y++)
                if (Tiles[x, y] is { } tile && tile.Position != (x, y) && tile.Size == BoardSize.One) Repair(tile, (x, y));
    }

    void Repair(Tile tile, BoardPosition position)
    {
        EngineLog.Error($"Tile {tile.TileArchetype.Name} at array position {position} was incorrectly marked with position "
            + $"{tile.Position}, attempting to repair");
        if (Tiles.Contains(tile.Position) && Tiles[tile.Position] == tile) Tiles[tile.Position] = null;
        tile.Position = position;
    }

    // A tile keeps its place until its animation ends, so that nothing falls into the picture; a cell goes at once.
    void ClearMatchedAndDestroyed()
    {
        for (int slot = 0; slot < Tiles.Slots.Length; slot++)
        {
            if (Tiles.Slots[slot] is { Animating: false } tile && IsDueToClear(tile)) Clear(tile);
            foreach (var cell in Cells.Slots.AsSpan(slot * Cells.Layers, Cells.Layers))
                if (cell is { State: CellState.Destroyed }) Clear(cell);
        }
    }

    bool IsDueToClear(Tile tile) => tile.State == TileState.Matched || (tile.State == TileState.Destroyed && tile.DestroyedTick < TickCount);

    /// <summary>Takes a matched or destroyed tile off the board now instead of in a later tick.</summary>
    public void Clear(Tile tile)
    {
        tile.Remove();
        tile.Claim(null);
        TileDestroyed?.Invoke(tile);
        foreach (var position in tile.Covered)
            if (Tiles.Contains(position) && Tiles[position] == tile) Tiles[position] = null;
        foreach (var cell in Cells.At(tile.Position)) cell?.CellArchetype.OnTileDestroyed(cell, tile, this);
    }

    /// <summary>Takes a destroyed cell off the board now instead of in the next tick.</summary>
    public void Clear(Cell cell)
    {
        cell.Remove();
        CellDestroyed?.Invoke(cell);
        foreach (var position in cell.Covered)
            if (Tiles.Contains(position)) Cells[new CellPosition(position, cell.Position.Layer)] = null;
        Positioning.ClearCellCache();
    }

    void RunStartHooks()
    {
        foreach (var tile in AllTiles) tile.TileArchetype.OnSpawned(tile, this);
        // Some of these hooks set off a power-up at once. A cell that it has destroyed must not take hold of its tile any more.
        foreach (var cell in AllCells)
            if (cell is { State: not CellState.Destroyed, LaidInPlay: false }) cell.CellArchetype.OnSpawned(cell, Tiles[cell.BoardPosition], this);
        for (int i = 0; i < UniqueArchetypesOnBoard.Count; i++) UniqueArchetypesOnBoard[i].OnBoardSpawned(this);
        foreach (var spawner in Spawners) spawner.SpawnerArchetype.OnLevelStart(spawner, this);
    }

    // A hook may move its piece to a slot that the walk has not reached yet; MeetsFirst keeps it from being called again there. Tiles out of play are left out,
    // because what they do would count for no goal. Cells are not: they hold what falls into them.
    void RunTickHooks()
    {
        currentWalk++;
        foreach (var tile in AllTiles)
            if (IsInPlay(tile.Position) && MeetsFirst(tile)) tile.TileArchetype.OnTick(tile, this);
        foreach (var cell in AllCells)
            if (MeetsFirst(cell)) cell.CellArchetype.OnTick(cell, this);
        for (int i = 0; i < UniqueArchetypesOnBoard.Count; i++) UniqueArchetypesOnBoard[i].OnBoardTick(this); // foreach can allocate here
    }

    // Runs twice for each move: in the first tick after it, for all cells and the tiles in play, and when the board comes to rest, for all pieces.
    void RunTurnHooks(bool immediate)
    {
        currentWalk++;
        foreach (var cell in AllCells) cell.CellArchetype.TellTurn(cell, this);
        foreach (var tile in AllTiles)
        {
            if (!MeetsFirst(tile)) continue;
            if (!immediate) tile.TileArchetype.OnTurn(tile, this);
            else if (IsInPlay(tile.Position)) tile.TileArchetype.OnTurnImmediate(tile, this);
        }
    }

    // For hooks that run once for a larger piece; all others run once for each of its slots.
    bool MeetsFirst(Tile tile)
    {
        if (tile.LastWalk == currentWalk) return false;
        tile.LastWalk = currentWalk;
        return true;
    }

    bool MeetsFirst(Cell cell)
    {
        if (cell.LastWalk == currentWalk) return false;
        cell.LastWalk = currentWalk;
        return true;
    }

    void RunRestHooks()
    {
        foreach (var spawner in Spawners) spawner.SpawnerArchetype.OnBoardRest(spawner, this);
        foreach (var cell in AllCells) cell.CellArchetype.OnRest(cell, this); // also out of play, where cells hold what has fallen into them
        if (!Moves.MoveMadeSinceLastRest) return;

        foreach (var cell in AllCells)
            if (IsInPlay(cell.BoardPosition)) cell.CellArchetype.OnRestAfterMove(cell, this);
        for (int i = 0; i < UniqueArchetypesOnBoard.Count; i++) UniqueArchetypesOnBoard[i].OnBoardRestAfterMove(this);
        foreach (var cell in AllCells) cell.CellArchetype.OnRestAfterMoveLate(cell, this);
        Moves.MoveMadeSinceLastRest = false;
        // The board ticks on, so that what these hooks have started is dealt with before the next rest.
        lastFluxTick = TickCount;
    }
}
