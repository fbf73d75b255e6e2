namespace Lumavale.Match3;

// Gravity: where a tile falls next. A cell either holds tiles, or lets them fall through to the next cell that holds them.
public sealed partial class BoardStatePositioning
{
    static readonly CachedCellData noCell;
    CachedCellData[]? cachedCells;

    public bool TileCanFall(Tile tile) => GetTileFallPosition(tile, out _, checkMoved: false, allowSides: true) != BoardPosition.None;

    /// <summary>The position from which a new tile enters this one, against its gravity.</summary>
    public BoardPosition GetNegativeTileFallDownPosition(BoardPosition position)
    {
        ref readonly var cell = ref CachedCell(position);
        return cell.AllowTiles ? position - DirectionUtils.GetDirectionVector(cell.Gravity) : position;
    }

    /// <summary>Forgets where cells let tiles fall; called when a cell's gravity changes, or a cell comes or goes.</summary>
    public void ClearCellCache()
    {
        cachedCells = null;
        // Tiles that have fallen in circles until now may find a place.
        foreach (var tile in boardState.AllTiles) tile.StepsFallen = 0;
    }

    /// <summary>
    /// The next position of a falling tile, or <see cref="BoardPosition.None"/>. When the tile falls through cells, <paramref name="finalPosition"/> is the
    /// holding cell at their end. With <paramref name="checkMoved"/>, tiles that have moved in this step are in the way. The choice of a side takes one number
    /// from the board's random stream.
    /// </summary>
    BoardPosition GetTileFallPosition(Tile tile, out BoardPosition finalPosition, bool checkMoved, bool allowSides)
    {
        finalPosition = BoardPosition.None;
        if (tile.StepsFallen > tiles.Slots.Length) return BoardPosition.None;
        var straight = GetFallDownPosition(tile, out finalPosition, checkMoved);
        if (cells[tile.Position.X, tile.Position.Y, 0] == null)
        {
            EngineLog.Error($"Tile is not on a cell! {tile.TileArchetype.Name} at {tile.Position}");
            return BoardPosition.None;
        }
        if (straight != BoardPosition.None)
        {
            // A claimed cell is kept free from other tiles, but not from those that come through fall-through cells.
            if (CellIsVacant(straight, checkMoved) && (!IsClaimed(straight, tile) || !CachedCell(tile.Position).AllowTiles)) return straight;
            if (boardState.Animates && ColumnIsHeld(straight)) return BoardPosition.None;
        }
        if (!allowSides || !tile.TileArchetype.CanFallDiagonal) return BoardPosition.None;

        bool rightFirst = boardState.Random.NextFloat() < 0.5f;
        var side = GetFallSidePosition(tile, rightFirst, checkMoved);
        return side != BoardPosition.None ? side : GetFallSidePosition(tile, !rightFirst, checkMoved);
    }

    // A tile enters a fall-through cell only when a vacant holding cell waits somewhere behind it.
    BoardPosition GetFallDownPosition(Tile tile, out BoardPosition finalPosition, bool checkMoved)
    {
        finalPosition = BoardPosition.None;
        ref readonly var start = ref CachedCell(tile.Position);
        if (!start.IsOpen) return BoardPosition.None;
        var next = start.FallPosition;
        ref readonly var cell = ref CachedCell(next);
        if (!cell.IsOpen) return BoardPosition.None;
        if (cell.AllowTiles) return next;

        var position = cell.FallPosition;
        // The limits are only a safeguard: the cache holds no circles.
        for (int steps = tiles.Slots.Length; steps > 0 && position != next; steps--)
        {
            ref readonly var behind = ref CachedCell(position);
            if (behind.AllowTiles && CellIsVacant(position, checkMoved))
            {
                finalPosition = position;
                return next;
            }
            if (!behind.AllowFall) break;
            position = behind.FallPosition;
        }
        return BoardPosition.None;
    }

    // Falling tiles make room, unless they have already moved in this step.
    bool CellIsVacant(BoardPosition position, bool checkMoved)
    {
        ref readonly var cell = ref CachedCell(position);
        if (!cell.IsOpen) return false;
        if (cells[position.X, position.Y, 0] is { } ground && (ground.TemporarilyPreventFallingCount > 0 || ground.ManuallyPreventFalling)) return false;
        var tile = tiles[position];
        if (tile != null && tile.State != TileState.Falling) return false;
        if (!cell.AllowTiles) return HasRoomBehind(cell.FallPosition);
        return tile == null || !checkMoved || !HasMoved(tile);
    }

    // True when the cells behind have a free place for each tile that is on its way there, and for one more.
    bool HasRoomBehind(BoardPosition position)
    {
        int waiting = 1;
        for (int steps = tiles.Slots.Length; steps > 0; steps--)
        {
            ref readonly var cell = ref CachedCell(position);
            if (!cell.IsOpen) return false;
            var tile = tiles[position];
            if (tile != null && tile.State != TileState.Falling) return false;
            if (tile != null && !cell.AllowTiles) waiting++;
            if (tile == null && cell.AllowTiles) waiting--;
            if (waiting == 0) return true;
            position = cell.FallPosition;
        }
        return false;
    }

    // True when an effect holds something further down in place. The column above it waits, too, so that nothing slides around it.
    bool ColumnIsHeld(BoardPosition position)
    {
        for (int steps = Height; steps > 0; steps--)
        {
            ref readonly var cell = ref CachedCell(position);
            if (!cell.HasFallPosition) return false;
            if (tiles[position] is { Suspended: true } || GetCellAtPosition(position) is { TemporarilyPreventFallingCount: > 0 }) return true;
            position = cell.FallPosition;
        }
        return false;
    }

    // The cell diagonally ahead of the tile; None when the tile can't slide there. For a tile that falls down, right is the screen's right.
    BoardPosition GetFallSidePosition(Tile tile, bool right, bool checkMoved)
    {
        var from = tile.Position;
        ref readonly var cell = ref CachedCell(from);
        if (!cell.AllowTiles) return BoardPosition.None;
        if (cell.Gravity is < Direction.Up or > Direction.Right)
            throw new InvalidOperationException($"Cell gravity is an invalid direction: {cell.Gravity}");
        var down = DirectionUtils.GetDirectionVector(cell.Gravity);
        var toRight = new BoardPosition(down.Y, -down.X);
        var to = from + down + (right ? toRight : new BoardPosition(-toRight.X, -toRight.Y));

        if (!CachedCell(to).AllowTiles || !CellIsVacant(to, checkMoved) || IsClaimed(to, tile)) return BoardPosition.None;
        // The tile slides between four cells, and a wall between any two neighbours of them stops it.
        var beside = new BoardPosition(to.X, from.Y);
        var below = new BoardPosition(from.X, to.Y);
        if (IsWallBetweenPositions(to, beside) || IsWallBetweenPositions(to, below)) return BoardPosition.None;
        if (IsWallBetweenPositions(from, beside) || IsWallBetweenPositions(from, below)) return BoardPosition.None;
        return ColumnHasFallingTiles(to) ? BoardPosition.None : to;
    }

    // True when a tile will come straight down into the cell. Such a tile goes before tiles that slide in.
    bool ColumnHasFallingTiles(BoardPosition start)
    {
        var position = start;
        var below = BoardPosition.None;
        while (IsInsideBoard(position))
        {
            if (GetCellAtPosition(position) is not { } cell || (!cell.CellArchetype.AllowTiles && !cell.CellArchetype.AllowFall)) return false;
            if (position != start && DirectionUtils.AddDirection(position, cell.Gravity) != below) return false;
            // A wall below the start counts, too: into such a cell, tiles may slide before others come straight down.
            if (IsWallAtDirection(position, cell.Gravity)) return false;
            if (tiles[position] is { } tile) return tile.CanFall;
            if (boardState.Spawning.FindSupply(position) != null) return true;
            below = position;
            position -= DirectionUtils.GetDirectionVector(cell.Gravity);
        }
        return false;
    }

    bool IsClaimed(BoardPosition position, Tile tile) => cells[position.X, position.Y, 0]?.IsClaimedByTile(tile) == true;

    ref readonly CachedCellData CachedCell(BoardPosition position)
    {
        if (!IsInsideBoard(position)) return ref noCell;
        cachedCells ??= ConstructCellCache();
        return ref cachedCells[position.X * Height + position.Y];
    }

    CachedCellData[] ConstructCellCache()
    {
        var cache = new CachedCellData[tiles.Slots.Length];
        for (int slot = 0; slot < cache.Length; slot++)
        {
            if (GetCellAtPosition(tiles.PositionOf(slot), mustHoldTiles: true, allowFallTiles: true) is not { } cell) continue;
            var kind = cell.CellArchetype;
            var position = BoardPosition.None;
            if (!IsWallAtDirection(tiles.PositionOf(slot), cell.Gravity)) position = kind.GetFallPosition(cell, boardState);
            cache[slot] = new(kind.AllowTiles, kind.AllowFall, IsInsideBoard(position) ? position : BoardPosition.None, cell.Gravity);
        }
        for (int slot = 0; slot < cache.Length; slot++)
            if (RunsInCircle(cache, slot)) cache[slot] = cache[slot] with { FallPosition = BoardPosition.None };
        return cache;
    }

    // Cells that face each other, or a whole ring of them, would hand tiles on for ever. So the first cell of each ring keeps its tile.
    bool RunsInCircle(CachedCellData[] cache, int start)
    {
        int slot = start;
        for (int steps = 0; steps < cache.Length && cache[slot].HasFallPosition; steps++)
        {
            slot = cache[slot].FallPosition.X * Height + cache[slot].FallPosition.Y;
            if (slot == start) return true;
        }
        return false;
    }
}
