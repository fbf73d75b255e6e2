using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>
/// One thing to be measured. The program finds every class that derives from this; it needs no list.
/// </summary>
abstract class Benchmark
{
    /// <summary>What one step is, such as "board: a tick at rest".</summary>
    public abstract string Name { get; }

    /// <summary>Brings everything into the state in which the next steps are measured; not measured itself.</summary>
    public virtual void Prepare() { }

    /// <summary>Does some steps and answers how many.</summary>
    public abstract int Run();

    /// <summary>The median over many runs, in microseconds for one step, and the bytes that one step allocates.</summary>
    public (double Microseconds, double Bytes) Measure(TimeSpan time)
    {
        var clock = Stopwatch.StartNew();
        for (var warm = 0; warm < 50 || clock.Elapsed < time / 4; warm++) RunOnce(out _);

        var times = new List<double>();
        double bytes = 0;
        clock.Restart();
        while (times.Count < 5 || clock.Elapsed < time)
        {
            times.Add(RunOnce(out var allocated));
            bytes += allocated;
        }
        times.Sort();
        return (times[times.Count / 2], bytes / times.Count);
    }

    double RunOnce(out double bytes)
    {
        Prepare();
        var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        var steps = Run();
        var elapsed = Stopwatch.GetElapsedTime(start);
        bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)steps;
        return elapsed.TotalMicroseconds / steps;
    }
}
