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
                int right = index / size.Height;
                int up = index % size.Height;
                return inverse ? new(anchor.X - right, anchor.Y + up) : new(anchor.X + right, anchor.Y - up);
            }
        }

        public bool MoveNext() => ++index < size.Width * size.Height;
    }
}
