namespace Lumavale.Match3;

/// <summary>A place in the stack of cells at one board position. Layer 0 is the ground.</summary>
public readonly record struct CellPosition(int X, int Y, int Layer)
{
    public CellPosition(BoardPosition position, int layer) : this(position.X, position.Y, layer) { }

    public BoardPosition BoardPosition => new(X, Y);

    public override string ToString() => $"({X}, {Y}, {Layer})";
}
