namespace Lumavale.Events;

/// <summary>The dice of simulated rivals, a 32-bit xorshift: the same seed gives the same throws, so that a rival need not be stored.</summary>
public sealed class SeededRandom(uint seed)
{
    uint state = Next(seed);

    public SeededRandom(int seed) : this((uint)seed) { }

    /// <summary>From 0 to below 1.</summary>
    public float NextFloat() => BitConverter.UInt32BitsToSingle(0x3F800000 | Draw() >> 9) - 1;

    /// <summary>From 0 to below 1; takes two throws.</summary>
    public double NextDouble() => BitConverter.UInt64BitsToDouble(0x3FF0000000000000 | ((ulong)Draw() << 20 ^ Draw())) - 1;

    /// <summary>From 0 to below the count.</summary>
    public int NextInt(int count) => (int)((ulong)Draw() * (ulong)count >> 32);

    public void Shuffle<T>(IList<T> items)
    {
        for (int count = items.Count; count > 1; count--)
        {
            int other = NextInt(count);
            (items[other], items[count - 1]) = (items[count - 1], items[other]);
        }
    }

    uint Draw()
    {
        uint drawn = state;
        state = Next(state);
        return drawn;
    }

    static uint Next(uint value)
    {
        value ^= value << 13;
        value ^= value >> 17;
        return value ^ value << 5;
    }
}
