using System.Globalization;
using System.Text.RegularExpressions;

namespace Lumavale.Benchmarks;

/// <summary>The largest memory of the real program, with sound, while a player in the last venue visits the other seven one after another.</summary>
sealed class VenuesMemory : Benchmark
{
    /// <summary>
    /// Y of the button on a card. The cards in the list are 912 pixels apart, and a step of the wheel moves them by 480. The last one can't be scrolled up as
    /// far.
    /// </summary>
    const int Visit = 1333, LastVisit = 1505;

    public override string Name => "hub: memory while all eight venues are visited";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) => (0, Run() * (1024.0 * 1024), null);

    /// <summary>Returns megabytes.</summary>
    public override int Run()
    {
        string script = Path.GetTempFileName();
        string sound = Path.GetTempFileName();
        string[] visits = [.. Enumerable.Range(0, 7).SelectMany(i => (string[])
            [$"click 755 {(i < 6 ? Visit : LastVisit)}", "wait 700", "key Escape", "wait 90", "move 540 800", "wheel -1.9", "wait 30"])];
        File.WriteAllLines(script,
        [
            "wait 300", "click DailyRushMainMenu/Hurry", "wait 60", "click Buttons/Venues", "wait 90", "move 540 800", "wheel -0.75", "wait 60",
            .. visits, "memory", "quit",
        ]);
        try
        {
            string printed = FirstPicture.Start("--offscreen", "--sound-file", sound, "--player", "level=1000,wedding=7,tasks=11", "--script", script, "--frames", "12000");
            return int.Parse(Regex.Match(printed, @"at most (\d+) MB").Groups[1].Value, CultureInfo.InvariantCulture);
        }
        finally
        {
            File.Delete(script);
            File.Delete(sound);
        }
    }
}
