using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>The whole program, from its start to its end after one frame.</summary>
sealed class FirstPicture : Benchmark
{
    const int Starts = 7;

    public override string Name => "program: start, first picture, end";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        var times = new List<double>();
        for (int i = 0; i < Starts; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Run();
            times.Add(Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }
        return (Median(times), 0, null);
    }

    public override int Run()
    {
        string program = Path.Combine(AppContext.BaseDirectory, "Lumavale.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--offscreen", "--frames", "1"]) { RedirectStandardOutput = true })!;
        process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? 1 : throw new InvalidOperationException($"The program ended with {process.ExitCode}");
    }
}
