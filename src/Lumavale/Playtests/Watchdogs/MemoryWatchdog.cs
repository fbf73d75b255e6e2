using Lumavale.Engine;
using Lumavale.Match3;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>
/// Checks that memory doesn't grow with the time played, and that no board outlives the next level. Panels and pools stay in memory once they were needed,
/// so memory is judged only at the end of a long run: by then something new is rare, while a leak adds a little each time. The objects with which a panel
/// first appears are never counted, because new panels still come late in the endless mode.
/// </summary>
public sealed class MemoryWatchdog : RestWatchdog
{
    /// <summary>How many of the last samples are judged. Nothing is judged before there are three times as many.</summary>
    const int Judged = 7;

    /// <summary>How much one sample may usually exceed the one before: as much as one board differs from another.</summary>
    static readonly Sample noise = new(Managed: 1 << 20, Process: 16 << 20, Objects: 20);

    readonly List<Sample> samples = [];
    readonly List<WeakReference<BoardController>> boards = [];
    readonly Dictionary<PanelID, int> firstSizes = [];

    public override void Look(Playtest test)
    {
        base.Look(test);
        if (test.Frame % Playtest.FramesASecond != 0 || Sight.Board is not { } board) return;
        bool isKnown = boards is [.., var last] && last.TryGetTarget(out var known) && known == board;
        if (!isKnown) boards.Add(new(board));
    }

    public override void Conclude(Playtest test)
    {
        if (samples.Count < 3 * Judged) return;
        var usual = new Sample(UsualStep(sample => sample.Managed), FloorStep(sample => sample.Process), UsualStep(sample => sample.Objects));
        if (usual.Managed > noise.Managed || usual.Process > noise.Process || usual.Objects > noise.Objects)
            test.Report($"Memory keeps growing, each time by {usual}");
    }

    protected override void LookAtRest(Playtest test)
    {
        HashSet<PanelID> seen = [];
        samples.Add(new(GC.GetTotalMemory(forceFullCollection: true), Environment.WorkingSet, Scenes.Roots.Sum(Count)));
        EngineLog.Tell($"Memory: {samples[^1]}");

        var kept = boards.SkipLast(1).Select(board => board.TryGetTarget(out var alive) ? alive.Level.Name : null).OfType<string>().ToList();
        if (kept is not []) test.Report($"Boards of earlier levels are still in memory: {string.Join(", ", kept)}");
        boards.RemoveRange(0, Math.Max(0, boards.Count - 1));

        int Count(SceneObject target)
        {
            int count = 1 + target.Children.Sum(Count);
            if (target.Get<UIPanel>() is not { PanelId: var panel } || !seen.Add(panel)) return count;
            firstSizes.TryAdd(panel, count);
            return count - firstSizes[panel];
        }
    }

    /// <summary>The median of the last steps from one sample to the next.</summary>
    long UsualStep(Func<Sample, long> measure) =>
        samples.Zip(samples.Skip(1), (before, after) => measure(after) - measure(before)).TakeLast(Judged).Order().ElementAt(Judged / 2);

    /// <summary>The rise of the lowest values. It suits a measure that goes up and down with the pictures that were seen last.</summary>
    long FloorStep(Func<Sample, long> measure)
    {
        long floor = samples.TakeLast(Judged).Min(measure);
        long floorBefore = samples.SkipLast(Judged).TakeLast(Judged).Min(measure);
        return (floor - floorBefore) / Judged;
    }

    readonly record struct Sample(long Managed, long Process, long Objects)
    {
        public override string ToString() => $"{Managed >> 10} KB managed, {Process >> 20} MB in all, {Objects} objects";
    }
}
