using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>Runs the whole program to its first picture and its end, compared with a program that only prints its options.</summary>
sealed class FirstPicture : Benchmark
{
    const int Starts = 7;

    public override string Name => "program: start, first picture, end";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        var times = new List<double>();
        var plainly = new List<double>();
        for (int i = 0; i < Starts; i++)
        {
            times.Add(RunOnce(Run, out _));
            plainly.Add(RunOnce(RunPlainly, out _));
        }
        return (Median(times), 0, Median(times) / Median(plainly));
    }

    public override int Run()
    {
        string picture = Path.GetTempFileName();
        Start("--offscreen", "--size", "540x960", "--frames", "1", "--picture", picture);
        File.Delete(picture);
        return 1;
    }

    public override int RunPlainly()
    {
        Start("--help");
        return 1;
    }

    /// <summary>Runs the program to its end, and returns what it printed.</summary>
    internal static string Start(params string[] options)
    {
        // The benchmarks' build publishes this program.
        var own = new DirectoryInfo(AppContext.BaseDirectory);
        string program = Path.Combine(own.Parent!.Parent!.Parent!.FullName, "publish", "Lumavale", own.Name, "Lumavale");
        using var process = Process.Start(new ProcessStartInfo(program, options) { RedirectStandardOutput = true })!;
        string printed = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? printed : throw new InvalidOperationException($"The program ended with {process.ExitCode}");
    }
}
