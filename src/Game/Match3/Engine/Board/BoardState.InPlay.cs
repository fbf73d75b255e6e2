namespace Lumavale.Match3;

// The part of the board that the player can reach. Kinds, power-ups and shuffles ask here, and so need no rules of their own for sections or for what lies over
// a piece.
public sealed partial class BoardState
{
    /// <summary>The pieces in the active section. Rules that choose, count or show pieces walk over these.</summary>
    public OccupiedSlots<Tile> TilesInPlay => InPlay(Tiles.Slots, layers: 1);

    /// <inheritdoc cref="TilesInPlay"/>
    public OccupiedSlots<Cell> CellsInPlay => InPlay(Cells.Slots, Cells.Layers);

    /// <summary>The first and the last position in play, both on the board.</summary>
    public (BoardPosition First, BoardPosition Last) PlayArea
    {
        get
        {
            Positioning.GetActiveSectionBounds(includeBorder: false, out var min, out var max);
            return (min, new(Math.Min(max.X, Tiles.Width - 1), Math.Min(max.Y, Tiles.Height - 1)));
        }
    }

    /// <summary>
    /// True for positions in the active section: only there do pieces match, move and take damage. A larger piece belongs where its anchor lies.
    /// </summary>
    public bool IsInPlay(BoardPosition position) => Positioning.IsInsideActiveSection(position, includeBorder: false);

    /// <summary>
    /// True when a piece that is put there can be played with: the place is empty or its piece is free, and no cell takes hold of what comes.
    /// </summary>
    public bool IsFree(BoardPosition position)
    {
        if (!IsInPlay(position) || !Positioning.CellCanAcceptTile(position) || Tiles[position] is { IsFree: false }) return false;
        foreach (var cell in Cells.At(position))
            if (cell is { State: not CellState.Destroyed } && cell.CellArchetype.HoldsTiles(cell) && IsInPlay(cell.BoardPosition)) return false;
        return true;
    }

    /// <summary>
    /// True when something else may take this piece's place without the piece being counted. Only coloured pieces give way, except kinds that a goal wants in
    /// this section or a later one, such as pearls: they never come again. An empty place (null) gives way, too.
    /// </summary>
    /// <param name="sparesColours">True to spare also pieces whose colour a goal still wants, though more of them will come.</param>
    public bool GivesWay(Tile? tile, bool sparesColours = false)
    {
        if (tile == null) return true;
        return tile.TileArchetype.HasTag(TileTag.StandardColour) && !Array.Exists(Goals, IsWantedBy);

        bool IsWantedBy(Goal goal)
        {
            if (goal is CollectTiles_Goal kinds) return kinds.IsPending(tile.TileArchetype);
            return sparesColours && goal.TileRequired(tile, ignoreCompleted: false);
        }
    }

    /// <summary>False when the cover is out of play, where nobody can open it, and the piece that reaches under it is in play.</summary>
    public bool CanHold(Cell cover, Tile tile) => IsInPlay(cover.BoardPosition) || !IsInPlay(tile.Position);

    /// <summary>The tile that the cover takes hold of at its position; null when there is none.</summary>
    public Tile? TileToHold(Cell cover) => Tiles[cover.BoardPosition] is { } tile && CanHold(cover, tile) ? tile : null;

    OccupiedSlots<T> InPlay<T>(T?[] slots, int layers) where T : class
    {
        var (first, last) = PlayArea;
        int rows = Math.Max(0, last.Y - first.Y + 1);
        int columns = last.X - first.X + 1; // below 1 means no runs
        return new(slots, (first.X * Tiles.Height + first.Y) * layers, length: rows * layers, stride: Tiles.Height * layers, runs: columns);
    }
}
