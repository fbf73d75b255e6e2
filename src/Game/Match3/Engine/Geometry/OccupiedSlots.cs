using System.Collections;

namespace Lumavale.Match3;

/// <summary>
/// The pieces in a grid, or in a rectangle of it, column by column. A piece that covers several slots comes once for each. A <c>foreach</c> over this struct
/// allocates nothing and sees changes made meanwhile.
/// </summary>
/// <param name="slots">All slots of the grid. A grid of cells has several for each position.</param>
/// <param name="first">Index of the first slot of the first run. Each further run begins <paramref name="stride"/> slots after the one before.</param>
public readonly struct OccupiedSlots<T>(T?[] slots, int first, int length, int stride, int runs) : IEnumerable<T> where T : class
{
    public OccupiedSlots(T?[] slots) : this(slots, first: 0, slots.Length, stride: 0, runs: 1) { }

    public Enumerator GetEnumerator() => new(slots, first, length, stride, runs);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(T?[] slots, int first, int length, int stride, int runs) : IEnumerator<T>
    {
        int index = first - 1;
        int end = first + length;
        int runsLeft = runs;

        public T Current { get; private set; } = null!;

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (runsLeft > 0)
            {
                while (++index < end)
                {
                    if (slots[index] is not { } piece) continue;
                    Current = piece;
                    return true;
                }
                runsLeft--;
                end += stride;
                index = end - length - 1;
            }
            return false;
        }

        public readonly void Reset() => throw new NotSupportedException();

        public readonly void Dispose() { }
    }
}
