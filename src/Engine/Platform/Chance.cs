namespace Lumavale.Engine;

/// <summary>The random numbers of everything that need not be repeatable. Safe on any thread; a board brings its own, seeded ones.</summary>
public static class Chance
{
    /// <summary>0 up to, but not including, 1.</summary>
    public static float Value => Random.Shared.NextSingle();

    public static float Range(float least, float most) => least + (most - least) * Random.Shared.NextSingle();

    /// <summary>The upper limit itself never comes, except when it is also the lower one.</summary>
    public static int Range(int least, int below) => below <= least ? least : Random.Shared.Next(least, below);

    public static T Pick<T>(IReadOnlyList<T> items) => items[Random.Shared.Next(items.Count)];
}
