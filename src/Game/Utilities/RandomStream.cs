namespace Lumavale.Utilities;

/// <summary>
/// A replayable stream of random numbers (xorshift, 32 bits). The same state gives the same numbers on every machine; each draw takes
/// one number (a double takes two), so the order of draws is part of the rules.
/// </summary>
public sealed class RandomStream
{
    /// <summary>The next number to be drawn; never 0.</summary>
    public uint State;

    RandomStream(uint state) => State = state;

    public static RandomStream FromSeed(uint seed)
    {
        // Zero would stay zero for ever.
        var stream = new RandomStream(seed == 0 ? 1 : seed);
        stream.NextUInt(); // the first number is the seed itself
        return stream;
    }

    public static RandomStream FromSeed(int seed) => FromSeed(unchecked((uint)seed));

    /// <summary>A copy that goes on with the same numbers.</summary>
    public RandomStream Clone() => new(State);

    public uint NextUInt()
    {
        uint drawn = State;
        uint next = drawn;
        next ^= next << 13;
        next ^= next >> 17;
        next ^= next << 5;
        State = next;
        return drawn;
    }

    /// <summary>A whole number from 0 to below <paramref name="limit"/>.</summary>
    public int NextInt(int limit) => (int)((ulong)NextUInt() * (uint)limit >> 32);

    public int NextInt(int from, int limit) => from + NextInt(limit - from);

    // NextFloat and NextDouble put the drawn bits into the fraction of a 1, which gives a number from 1 to below 2.

    /// <summary>From 0 to below 1.</summary>
    public float NextFloat() => BitConverter.UInt32BitsToSingle(0x3F800000 | NextUInt() >> 9) - 1f;

    /// <summary>From 0 to below 1, in finer steps; takes two draws.</summary>
    public double NextDouble() => BitConverter.UInt64BitsToDouble(0x3FF0000000000000 | ((ulong)NextUInt() << 20 ^ NextUInt())) - 1;

    public bool NextBool() => (NextUInt() & 1) == 1;

    /// <summary>Shuffles the items, in the same way on every machine. One number is drawn for each item, in their order.</summary>
    public void Shuffle<T>(Span<T> items)
    {
        Span<long> keys = items.Length <= 256 ? stackalloc long[items.Length] : new long[items.Length];
        // The upper half of a key is the drawn number, whose bits sort like the number itself. The lower half is the item's place, so that items with equal
        // numbers keep their order.
        for (int i = 0; i < keys.Length; i++) keys[i] = (long)BitConverter.SingleToInt32Bits(NextFloat()) << 32 | (uint)i;
        keys.Sort(items);
    }

    /// <summary>A copy of the items, shuffled as <see cref="Shuffle"/> does it.</summary>
    public T[] Shuffled<T>(IEnumerable<T> items)
    {
        T[] shuffled = [.. items];
        Shuffle<T>(shuffled);
        return shuffled;
    }
}
