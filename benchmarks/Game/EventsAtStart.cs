using System.Text.RegularExpressions;

namespace Lumavale.Benchmarks;

/// <summary>What reading and starting all events adds to the start of the real program, compilation included, as its log tells it.</summary>
sealed class EventsAtStart : Benchmark
{
    const int Starts = 5;

    public override string Name => "program: the events at the start";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) => (Median([.. Enumerable.Range(0, Starts).Select(_ => Run() * 1000.0)]), 0, null);

    /// <summary>In milliseconds.</summary>
    public override int Run()
    {
        string log = FirstPicture.Start("--offscreen", "--verbose", "--size", "54x96", "--frames", "40", "--player", "level=40", "--clock", "2026-01-07T10:00");
        return int.Parse(Regex.Match(log, @" QVRealtimeEventService InitEssentials took (\d+) ms").Groups[1].Value);
    }
}
