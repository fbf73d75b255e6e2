using System.Collections;

namespace Lumavale.Match3;

/// <summary>
/// The occupied slots of a grid, or of a rectangle of it, in board order; a piece that covers several slots comes once for each. Walking
/// it directly allocates nothing and sees changes made meanwhile.
/// </summary>
/// <param name="slots">Those of the whole grid.</param>
/// <param name="first">Where the first run of slots begins; the next ones follow each a <paramref name="stride"/> later.</param>
public readonly struct OccupiedSlots<T>(T?[] slots, int first, int length, int stride, int runs) : IEnumerable<T> where T : class
{
    public OccupiedSlots(T?[] slots) : this(slots, 0, slots.Length, 0, 1) { }

    public Enumerator GetEnumerator() => new(slots, first, length, stride, runs);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(T?[] slots, int first, int length, int stride, int runs) : IEnumerator<T>
    {
        int index = first - 1, end = first + length, left = runs;

        public T Current { get; private set; } = null!;

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            for (; left > 0; left--, end += stride, index = end - length - 1)
            {
                while (++index < end)
                {
                    if (slots[index] is not { } piece) continue;
                    Current = piece;
                    return true;
                }
            }
            return false;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose() { }
    }
}
