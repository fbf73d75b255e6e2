namespace Lumavale.Match3;

/// <summary>
/// Says what stands where on a board. A question about a position off the board gets false or null. The other files of this class let tiles fall.
/// </summary>
public sealed partial class BoardStatePositioning
{
    readonly BoardState boardState;
    readonly Grid<Tile?> tiles;
    readonly CellGrid cells;

    public BoardStatePositioning(BoardState boardState)
    {
        this.boardState = boardState;
        tiles = boardState.Tiles;
        cells = boardState.Cells;
        UsesNonStandardGravity = HasNonStandardGravity();
    }

    public int Width => tiles.Width;

    public int Height => tiles.Height;

    public bool IsInsideBoard(BoardPosition point) => tiles.Contains(point);

    public bool TryGetTileAtPosition(BoardPosition position, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Tile? tile)
    {
        tile = IsInsideBoard(position) ? tiles[position] : null;
        return tile != null;
    }

    /// <summary>
    /// The lowest cell at the position. With <paramref name="mustHoldTiles"/>, the lowest that holds tiles or, if allowed, lets them fall through.
    /// </summary>
    public Cell? GetCellAtPosition(BoardPosition position, bool mustHoldTiles = false, bool allowFallTiles = false)
    {
        foreach (var cell in cells.At(position))
        {
            if (cell == null) continue;
            if (!mustHoldTiles || cell.CellArchetype.AllowTiles) return cell;
            if (allowFallTiles && cell.CellArchetype.AllowFall) return cell;
        }
        return null;
    }

    /// <summary>The cell on the ground. The position must be on the board.</summary>
    public Cell? GetCellAtPositionUnsafe(BoardPosition position) => cells[position.X, position.Y, 0];

    /// <summary>Finds the highest cell above the ground.</summary>
    public bool TryGetTopLayerCellAtPosition(BoardPosition position, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Cell? cell)
    {
        var stack = cells.At(position);
        for (int layer = stack.Length - 1; layer > 0; layer--)
        {
            cell = stack[layer];
            if (cell != null) return true;
        }
        cell = null;
        return false;
    }

    /// <summary>Finds the lowest cell above the ground.</summary>
    public bool TryGetNonBaseLayerCellAtPosition(BoardPosition position, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Cell? cell)
    {
        var stack = cells.At(position);
        for (int layer = 1; layer < stack.Length; layer++)
        {
            cell = stack[layer];
            if (cell != null) return true;
        }
        cell = null;
        return false;
    }

    public bool AnyCellHasTag(BoardPosition position, CellTag tag) => AnyCellHasTag(position, tag, out _);

    /// <summary>Finds the lowest cell whose kind has the tag.</summary>
    public bool AnyCellHasTag(BoardPosition position, CellTag tag, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Cell? cell)
    {
        foreach (var candidate in cells.At(position))
        {
            if (candidate == null || !candidate.CellArchetype.HasTag(tag)) continue;
            cell = candidate;
            return true;
        }
        cell = null;
        return false;
    }

    public bool CellCanAcceptTile(BoardPosition position)
    {
        foreach (var cell in cells.At(position))
            if (cell != null && cell.CellArchetype.AllowTiles && !cell.ManuallyPreventFalling) return true;
        return false;
    }

    public bool CellExistsAtPosition(BoardPosition position) => GetCellAtPosition(position) != null;

    /// <summary>True for every position that a larger cell covers.</summary>
    public bool IsInsideCell(BoardPosition point, Cell cell)
    {
        bool isInColumns = point.X >= cell.Position.X && point.X < cell.Position.X + cell.Size.Width;
        bool isInRows = point.Y > cell.Position.Y - cell.Size.Height && point.Y <= cell.Position.Y;
        return isInColumns && isInRows;
    }

    /// <summary>True when a wall stands on that side of the position.</summary>
    public bool IsWallAtDirection(BoardPosition position, Direction direction) => direction switch
    {
        Direction.Left => IsWall(boardState.HasVerticalWalls, boardState.VerticalWalls, position - (1, 0)),
        Direction.Up => IsWall(boardState.HasHorizontalWalls, boardState.HorizontalWalls, position - (0, 1)),
        Direction.Right => IsWall(boardState.HasVerticalWalls, boardState.VerticalWalls, position),
        Direction.Down => IsWall(boardState.HasHorizontalWalls, boardState.HorizontalWalls, position),
        _ => false,
    };

    /// <summary>True when a wall stands between two neighbours.</summary>
    public bool IsWallBetweenPositions(BoardPosition positionA, BoardPosition positionB)
    {
        if (!boardState.HasHorizontalWalls && !boardState.HasVerticalWalls) return false;
        var direction =
            positionA.X < positionB.X ? Direction.Right
            : positionA.X > positionB.X ? Direction.Left
            : positionA.Y < positionB.Y ? Direction.Down
            : Direction.Up;
        return IsWallAtDirection(positionA, direction);
    }

    /// <summary>True when the position is on the board and in the active section, whose border counts only if it is included.</summary>
    public bool IsInsideActiveSection(BoardPosition position, bool includeBorder)
    {
        if (!IsInsideBoard(position)) return false;
        GetActiveSectionBounds(includeBorder, out var min, out var max);
        return position.IsWithin(min, max);
    }

    /// <summary>
    /// The corners of the active section. Its border is its first row and column. <paramref name="max"/> may lie one beyond the board, so walks over positions
    /// take <see cref="BoardState.PlayArea"/> instead.
    /// </summary>
    public void GetActiveSectionBounds(bool includeBorder, out BoardPosition min, out BoardPosition max)
    {
        var section = boardState.ActiveSection;
        if (includeBorder) (min, max) = section.BorderBounds ??= Measure(0);
        else (min, max) = section.Bounds ??= Measure(1);

        (BoardPosition, BoardPosition) Measure(int offset)
        {
            var size = BoardState.SectionSize;
            return (Clamp(section.Position + (offset, offset)), Clamp(section.Position + (size.Width - 1, size.Height - 1)));
        }

        BoardPosition Clamp(BoardPosition corner) => new(Math.Clamp(corner.X, 0, Width), Math.Clamp(corner.Y, 0, Height));
    }

    /// <summary>The cell's priority as a target of homing flyers: higher for less health.</summary>
    public int GetCellHealthPriority(Cell? cell) =>
        cell == null ? TilePriority.PRIORITY_NONE : cell.HomingTargetPriority + cell.CellArchetype.HomingTargetPriority;

    /// <summary>The tile's priority as a target of homing flyers: higher for less health.</summary>
    public int GetTileHealthPriority(Tile? tile) =>
        tile == null ? TilePriority.PRIORITY_NONE
        : tile.HealthHomingPriorty + TilePriority.GetTilePriority(tile.TileArchetype.PriorityType) + tile.TileArchetype.HomingTargetPriority;

    static bool IsWall(bool hasWalls, Grid<bool> walls, BoardPosition position) => hasWalls && walls.Contains(position) && walls[position];
}
