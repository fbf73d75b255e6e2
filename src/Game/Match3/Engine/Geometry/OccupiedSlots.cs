using System.Collections;

namespace Lumavale.Match3;

/// <summary>
/// The occupied slots of a grid in board order; a piece that covers several slots comes once for each. Walking it directly
/// allocates nothing and sees changes made meanwhile.
/// </summary>
public readonly struct OccupiedSlots<T>(T?[] slots) : IEnumerable<T> where T : class
{
    public Enumerator GetEnumerator() => new(slots);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(T?[] slots) : IEnumerator<T>
    {
        int index = -1;

        public T Current { get; private set; } = null!;

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            while (++index < slots.Length)
            {
                if (slots[index] is not { } piece) continue;
                Current = piece;
                return true;
            }
            return false;
        }

        public void Reset() => index = -1;

        public readonly void Dispose() { }
    }
}
