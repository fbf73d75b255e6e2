using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>
/// One thing to be measured. The program finds every class that derives from this; it needs no list.
/// </summary>
abstract class Benchmark
{
    /// <summary>What one step is, such as "hub: a frame".</summary>
    public abstract string Name { get; }

    /// <summary>Brings everything into the state in which the next steps are measured; not measured itself.</summary>
    public virtual void Prepare() { }

    /// <summary>Does some steps and answers how many.</summary>
    public abstract int Run();

    /// <summary>The same steps done in the plainest way there is, if somebody wants to know how much more this one takes; 0: there is no such way.</summary>
    public virtual int RunPlainly() => 0;

    /// <summary>
    /// The median over many runs, in microseconds for one step; the bytes that one step allocates; and how many times as long it takes as the plain way.
    /// </summary>
    public virtual (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        var clock = Stopwatch.StartNew();
        // What was compiled ahead is compiled anew, and better, once it has been called often; that takes a while.
        for (var warm = 0; clock.Elapsed < time || warm < 50 && clock.Elapsed < 10 * time; warm++) RunOnce(Run, out _);

        var (times, ratios) = (new List<double>(), new List<double>());
        double bytes = 0;
        clock.Restart();
        while (times.Count < 5 || clock.Elapsed < time)
        {
            times.Add(RunOnce(Run, out var allocated));
            bytes += allocated;
            // In turns: whatever else the machine does then slows both.
            if (RunOnce(RunPlainly, out _) is var plain && double.IsFinite(plain)) ratios.Add(times[^1] / plain);
        }
        return (Median(times), bytes / times.Count, ratios.Count == 0 ? null : Median(ratios));
    }

    protected double RunOnce(Func<int> run, out double bytes)
    {
        Prepare();
        var (allocated, start) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
        var steps = run();
        var elapsed = Stopwatch.GetElapsedTime(start);
        bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)steps;
        return elapsed.TotalMicroseconds / steps;
    }

    /// <summary>Lets the game run until it is ready for what is measured. When that never comes, its log has said why.</summary>
    protected void StepUntil(Func<bool> isReady)
    {
        for (int frame = 0; !isReady(); frame++)
        {
            if (frame == 3600) throw new InvalidOperationException($"\"{Name}\" can't begin");
            FrameLoop.Step(1 / 60f);
        }
    }

    protected static double Median(List<double> values)
    {
        values.Sort();
        return values[values.Count / 2];
    }
}
