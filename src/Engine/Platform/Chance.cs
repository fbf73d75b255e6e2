namespace Lumavale.Engine;

/// <summary>Random numbers for everything that need not be repeatable. Any thread may use them. A board has its own, seeded ones.</summary>
public static class Chance
{
    static Random? repeatable;

    /// <summary>Makes the main thread draw the same numbers in each run with this seed.</summary>
    public static void Repeat(int seed) => repeatable = new Random(seed);

    /// <summary>0 up to, but not including, 1.</summary>
    public static float Value => Source.NextSingle();

    public static float Range(float least, float most) => least + (most - least) * Source.NextSingle();

    /// <summary>A number from <paramref name="least"/> up to <paramref name="below"/> - 1, or <paramref name="least"/> when there is none.</summary>
    public static int Range(int least, int below) => below <= least ? least : Source.Next(least, below);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Source.Next(items.Count)];

    static Random Source => repeatable != null && MainThread.IsCurrent ? repeatable : Random.Shared;
}
