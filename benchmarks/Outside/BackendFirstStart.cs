using System.Diagnostics;
using System.Globalization;

namespace Lumavale.Benchmarks;

/// <summary>What a new player waits for. Most of it is loading and compiling code, so each measurement takes a process of its own.</summary>
sealed class BackendFirstStart : BackendStart
{
    const string InChild = "LUMAVALE_MEASURE_ONCE";
    const int Starts = 7;

    public override string Name => "backend: login and downloads, in a new process";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time) =>
        (Environment.GetEnvironmentVariable(InChild) != null ? RunOnce(Run, out _) : Median([.. Enumerable.Range(0, Starts).Select(_ => MeasureInChild())]), 0, null);

    double MeasureInChild()
    {
        using var child = Process.Start(new ProcessStartInfo("dotnet", [GetType().Assembly.Location, Name]) { RedirectStandardOutput = true, Environment = { [InChild] = "1" } })!;
        string table = child.StandardOutput.ReadToEnd();
        return double.Parse(table.Split(Name)[1].Split(' ', StringSplitOptions.RemoveEmptyEntries)[0], CultureInfo.InvariantCulture);
    }
}
