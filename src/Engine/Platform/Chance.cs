namespace Lumavale.Engine;

/// <summary>The random numbers of everything that need not be repeatable. Safe on any thread; a board brings its own, seeded ones.</summary>
public static class Chance
{
    static Random? repeatable;

    /// <summary>From now on the main thread draws the same numbers each time: for runs that are to look the same.</summary>
    public static void Repeat(int seed) => repeatable = new Random(seed);

    /// <summary>0 up to, but not including, 1.</summary>
    public static float Value => Source.NextSingle();

    public static float Range(float least, float most) => least + (most - least) * Source.NextSingle();

    /// <summary>The upper limit itself never comes, except when it is also the lower one.</summary>
    public static int Range(int least, int below) => below <= least ? least : Source.Next(least, below);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Source.Next(items.Count)];

    static Random Source => repeatable != null && MainThread.IsCurrent ? repeatable : Random.Shared;
}
