/*
 * Describes one exchange of a tile with a neighbour or an empty cell and judges whether a board
 * allows it; it moves nothing itself. The constructors record both start positions, so the swap
 * still tells where it happened once BoardStateMoves has changed the tiles' own positions.
 * BoardStateMoves asks SwapInvalidReason before it exchanges the tiles, while IsMatchRequired
 * decides separately whether a match must follow.
 */
namespace Lumavale.Match3;

/// <summary>A tile changes places with its neighbour, or moves into an empty cell beside it; then <see cref="TileB"/> is null.</summary>
public readonly struct TileSwap
{
    public TileSwap(Tile tileA, Tile tileB) : this(tileA, tileB.Position) => TileB = tileB;

    public TileSwap(Tile tileA, BoardPosition swapPosition)
    {
        TileA = tileA;
        TileAStartPosition = tileA.Position;
        TileBStartPosition = swapPosition;
        // Equal X means the same column: (2,3) to (2,4) is Vertical, (2,3) to (3,3) Horizontal.
        // Adjacency is left to SwapInvalidReason.
        Direction = tileA.Position.X == swapPosition.X ? TileSwapDirection.Vertical : TileSwapDirection.Horizontal;
    }

    public TileSwapDirection Direction { get; }

    public Tile TileA { get; }

    public Tile? TileB { get; }

    /// <summary>
    /// Read at construction. Making the swap changes TileA.Position, so taking it back relies on
    /// this value.
    /// </summary>
    public BoardPosition TileAStartPosition { get; }

    public BoardPosition TileBStartPosition { get; }

    public bool IsValid(BoardState boardState) => SwapInvalidReason(boardState) == null;

    /// <summary>Says why the swap is not allowed; null when it is. Allocates nothing for a valid swap.</summary>
    public string? SwapInvalidReason(BoardState boardState)
    {
        var positioning = boardState.Positioning;
        if (!TileA.IsAdjacent(TileBStartPosition)) return $"Tile at position {TileA.Position} is not adjacent to position: {TileBStartPosition}";
        if (ReasonToStay(TileA) is { } reasonA) return "Tile A " + reasonA;
        if (TileB != null && ReasonToStay(TileB) is { } reasonB) return "Tile B " + reasonB;
        if (TileB != null && !TileB.TileArchetype.CanSwap(boardState, TileB, TileA))
            return $"Tile B tile archetype 'CanSwap' returned false, tile archetype: {TileB.TileArchetype}";
        // With an empty target cell, the kind gets null as the other tile.
        if (!TileA.TileArchetype.CanSwap(boardState, TileA, TileB))
            return $"Tile A tile archetype 'CanSwap' returned false, tile archetype: {TileA.TileArchetype}";
        if (positioning.IsWallBetweenPositions(TileAStartPosition, TileBStartPosition)) return "There is a wall between these positions";
        if (!boardState.IsInPlay(TileAStartPosition)) return "Tile A position is outside active section on board";
        if (!boardState.IsInPlay(TileBStartPosition)) return "Tile B position is outside active section on board";
        return null;

        // The first reason that applies wins. CanMatch counts even for pieces that swap without a
        // match.
        static string? ReasonToStay(Tile tile) =>
            tile.TileArchetype.SwapType == TileSwapType.Fixed ? $"is a fixed tile (has tile archetype: {tile.TileArchetype.Name})"
            : !tile.CanSwap ? "is currently can't be swapped"
            : tile.Animating ? "is currently animating"
            : !tile.CanMatch ? "cannot be matched with"
            : null;
    }

    /// <summary>True when the swap must make a match, or is undone.</summary>
    public bool IsMatchRequired(BoardController boardController)
    {
        // One piece of another swap type lifts the requirement for both; an empty cell does not.
        if (boardController.IgnoreMatchRequirement || TileA.TileArchetype.SwapType != TileSwapType.SwapMatch) return false;
        return TileB == null || TileB.TileArchetype.SwapType == TileSwapType.SwapMatch;
    }

    /// <summary>
    /// The two cells are the same before and after the swap, so TileMatch can find the moved piece
    /// by them.
    /// </summary>
    public bool ContainsPosition(BoardPosition position) => position == TileAStartPosition || position == TileBStartPosition;

    public override string ToString() => $"{TileAStartPosition} -> {TileBStartPosition}";
}
