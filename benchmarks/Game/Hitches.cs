using System.Text.RegularExpressions;

namespace Lumavale.Benchmarks;

/// <summary>
/// Has a robot play the first 20 levels in the real program, with all their screens. <see cref="Playtests.HitchWatchdog"/> decides which frames count. The
/// longest frames are printed above the result.
/// </summary>
class Hitches : Benchmark
{
    public override string Name => "hitches: 99.9 % of the frames of 20 levels";

    protected virtual string Frames => "99.9 %";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) => (Run(), 0, null);

    /// <summary>Returns microseconds.</summary>
    public override int Run()
    {
        string printed = FirstPicture.Start("--offscreen", "--hitches", "20");
        foreach (string line in printed.Split('\n').Where(line => line.Contains(" ms"))) Console.WriteLine($"    {line}");
        return (int)(1000 * double.Parse(Regex.Match(printed, $@"{Frames} within ([\d.]+) ms").Groups[1].Value));
    }
}
