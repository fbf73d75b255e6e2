namespace Lumavale.Match3;

// What the player can reach. Every kind, power-up and shuffle asks here, and so needs no rule for sections or for what may lie over a piece.
public sealed partial class BoardState
{
    /// <summary>What stands in the active section: whoever chooses, counts or shows pieces walks over these.</summary>
    public OccupiedSlots<Tile> TilesInPlay => InPlay(Tiles.Slots, layers: 1);

    /// <inheritdoc cref="TilesInPlay"/>
    public OccupiedSlots<Cell> CellsInPlay => InPlay(Cells.Slots, Cells.Layers);

    /// <summary>The first and the last position in play, both on the board.</summary>
    public (BoardPosition First, BoardPosition Last) PlayArea
    {
        get
        {
            Positioning.GetActiveSectionBounds(false, out var min, out var max);
            return (min, new(Math.Min(max.X, Tiles.Width - 1), Math.Min(max.Y, Tiles.Height - 1)));
        }
    }

    /// <summary>Pieces match, move and are hurt only there. A larger one belongs where its anchor lies.</summary>
    public bool IsInPlay(BoardPosition position) => Positioning.IsInsideActiveSection(position, false);

    /// <summary>A piece that is put there can be played with: the place is empty or its piece is free, and nothing takes hold of what comes.</summary>
    public bool IsFree(BoardPosition position)
    {
        if (!IsInPlay(position) || !Positioning.CellCanAcceptTile(position) || Tiles[position] is { IsFree: false }) return false;
        foreach (var cell in Cells.At(position))
            if (cell is { State: not CellState.Destroyed } && cell.CellArchetype.HoldsTiles(cell) && IsInPlay(cell.BoardPosition)) return false;
        return true;
    }

    /// <summary>
    /// Something else may take this piece's place, uncounted. Only coloured pieces give way, and not those that a goal wants by their kind, such as
    /// pearls: they never come again. Where nothing stands, nothing is in the way.
    /// </summary>
    /// <param name="sparesColours">Pieces whose colour a goal wants stay, too, though more of them will come.</param>
    public bool GivesWay(Tile? tile, bool sparesColours = false) => tile == null || tile.TileArchetype.HasTag(TileTag.StandardColour)
        && !Array.Exists(Goals, goal => (sparesColours || goal is CollectTiles_Goal) && goal.TileRequired(tile, false));

    /// <summary>A cover out of play, which nobody can open, holds no piece that reaches there from the part in play.</summary>
    public bool CanHold(Cell cover, Tile tile) => IsInPlay(cover.BoardPosition) || !IsInPlay(tile.Position);

    /// <summary>What the cover takes hold of where it lies.</summary>
    public Tile? TileToHold(Cell cover) => Tiles[cover.BoardPosition] is { } tile && CanHold(cover, tile) ? tile : null;

    OccupiedSlots<T> InPlay<T>(T?[] slots, int layers) where T : class
    {
        var (first, last) = PlayArea;
        return new(slots, (first.X * Tiles.Height + first.Y) * layers, Math.Max(0, last.Y - first.Y + 1) * layers, Tiles.Height * layers, last.X - first.X + 1);
    }
}
