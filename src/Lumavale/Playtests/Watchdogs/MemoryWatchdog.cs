using Lumavale.Engine;

namespace Lumavale.Playtests;

/// <summary>
/// Memory doesn't grow with the time played. Panels, pools and pictures are kept once they have been needed, so only the last third of a long run
/// is judged: by then the player has seen nearly everything.
/// </summary>
public sealed class MemoryWatchdog : RestWatchdog
{
    const int FewestSamples = 12;

    /// <summary>What the last third may add, as a share of what there was.</summary>
    const float MostGrowth = .1f;

    readonly List<Sample> samples = [];

    public override void Conclude(Playtest test)
    {
        if (samples.Count < FewestSamples) return;
        var (before, after) = (samples[samples.Count * 2 / 3], samples[^1]);
        if (Grew(before.Managed, after.Managed) || Grew(before.Process, after.Process) || Grew(before.Objects, after.Objects)) test.Report($"Memory has grown from {before} to {after}");

        static bool Grew(long before, long after) => after > before * (1 + MostGrowth);
    }

    protected override void LookAtRest(Playtest test)
    {
        samples.Add(new(GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet, Scenes.Roots.Sum(Count)));
        EngineLog.Tell($"Memory: {samples[^1]}");

        static int Count(SceneObject target) => 1 + target.Children.Sum(Count);
    }

    readonly record struct Sample(long Managed, long Process, int Objects)
    {
        public override string ToString() => $"{Managed >> 10} KB managed, {Process >> 20} MB in all, {Objects} objects";
    }
}
