namespace Lumavale.Match3;

/// <summary>
/// The board positions that a piece covers. Its anchor is its lower left corner or, with <paramref name="inverse"/>, its upper right one. Positions off the
/// board are included.
/// </summary>
public readonly struct CoveredPositions(BoardPosition anchor, BoardSize size, bool inverse = false)
{
    public Enumerator GetEnumerator() => new(anchor, size, inverse);

    public struct Enumerator(BoardPosition anchor, BoardSize size, bool inverse)
    {
        int index = -1;

        public readonly BoardPosition Current
        {
            get
            {
                int columns = index / size.Height;
                int rows = index % size.Height;
                return inverse ? new(anchor.X - columns, anchor.Y + rows) : new(anchor.X + columns, anchor.Y - rows);
            }
        }

        public bool MoveNext() => ++index < size.Width * size.Height;
    }
}
