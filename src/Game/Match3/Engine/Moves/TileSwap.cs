namespace Lumavale.Match3;

/// <summary>A tile changes places with its neighbour, or moves into an empty cell beside it (then there is no tile B).</summary>
public readonly struct TileSwap
{
    public TileSwap(Tile tileA, Tile tileB) : this(tileA, tileB.Position) => TileB = tileB;

    public TileSwap(Tile tileA, BoardPosition swapPosition)
    {
        TileA = tileA;
        TileAStartPosition = tileA.Position;
        TileBStartPosition = swapPosition;
        Direction = tileA.Position.X == swapPosition.X ? TileSwapDirection.Vertical : TileSwapDirection.Horizontal;
    }

    public TileSwapDirection Direction { get; }

    public Tile TileA { get; }

    public Tile? TileB { get; }

    public BoardPosition TileAStartPosition { get; }

    public BoardPosition TileBStartPosition { get; }

    public bool IsValid(BoardState boardState) => SwapInvalidReason(boardState) == null;

    /// <summary>Why the swap is not allowed, or nothing. Allocates nothing for a valid swap.</summary>
    public string? SwapInvalidReason(BoardState boardState) => throw new NotImplementedException();

    /// <summary>The swap is undone when it makes no match.</summary>
    public bool IsMatchRequired(BoardController boardController) => throw new NotImplementedException();

    public bool ContainsPosition(BoardPosition position) => position == TileAStartPosition || position == TileBStartPosition;

    public override string ToString() => $"{TileAStartPosition} -> {TileBStartPosition}";
}
