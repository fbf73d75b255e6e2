using System.Text.RegularExpressions;

namespace Lumavale.Benchmarks;

/// <summary>
/// The time that login and downloads add to the start of the real program, with compilation, taken from its log. The ratio compares this with the very first
/// start, which also creates the database and fills the cache.
/// </summary>
class LoginAtStart : Benchmark
{
    const int Starts = 5;

    string data = "";

    public override string Name => "program: login and downloads at the start";

    protected virtual string ServiceName => "ServerService";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        var first = new List<double>();
        var later = new List<double>();
        for (int i = 0; i < Starts; i++)
        {
            data = Directory.CreateTempSubdirectory("lumavale").FullName;
            first.Add(Run());
            later.Add(Run());
            Directory.Delete(data, recursive: true);
        }
        return (Median(later) * 1000, 0, Median(first) / Median(later));
    }

    /// <summary>Returns milliseconds.</summary>
    public override int Run()
    {
        string log = FirstPicture.Start("--offscreen", "--verbose", "--size", "54x96", "--frames", "100", "--data", data, "--clock", "2026-01-07T10:00");
        var durations = Regex.Matches(log, $@" {ServiceName} (?:Prefetch|InitEssentials) took (\d+) ms").Select(step => int.Parse(step.Groups[1].Value));
        return durations.Aggregate((a, b) => a + b); // unlike Sum, this fails when the log has no such line
    }
}
