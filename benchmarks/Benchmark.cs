using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>One measurement. The program finds and runs every class that derives from this.</summary>
abstract class Benchmark
{
    /// <summary>Name of one step, such as "hub: a frame".</summary>
    public abstract string Name { get; }

    /// <summary>Prepares the next <see cref="Run"/>. The time that this takes isn't measured.</summary>
    public virtual void Prepare() { }

    /// <summary>Runs some steps, and returns their number.</summary>
    public abstract int Run();

    /// <summary>Runs the same steps in the simplest possible way, for comparison, and returns their number; 0 when there is no such way.</summary>
    public virtual int RunPlainly() => 0;

    /// <summary>
    /// Measures many runs. Returns the median time of one step in microseconds, the bytes that one step allocates, and the time as a multiple of <see
    /// cref="RunPlainly"/>.
    /// </summary>
    public virtual (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        var clock = Stopwatch.StartNew();
        // Code that was compiled ahead is compiled again, and better, after many calls. This takes a while.
        for (int warm = 0; clock.Elapsed < time || (warm < 50 && clock.Elapsed < 10 * time); warm++) RunOnce(Run, out _);

        var times = new List<double>();
        var ratios = new List<double>();
        double bytes = 0;
        clock.Restart();
        while (times.Count < 5 || clock.Elapsed < time)
        {
            times.Add(RunOnce(Run, out double allocated));
            bytes += allocated;
            // Both take turns, so that other work on the machine slows both alike.
            double plain = RunOnce(RunPlainly, out _);
            bool hasPlainWay = double.IsFinite(plain); // without one, the time was divided by 0 steps
            if (hasPlainWay) ratios.Add(times[^1] / plain);
        }
        return (Median(times), bytes / times.Count, ratios.Count == 0 ? null : Median(ratios));
    }

    protected double RunOnce(Func<int> run, out double bytes)
    {
        Prepare();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        int steps = run();
        var elapsed = Stopwatch.GetElapsedTime(start);
        bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)steps;
        return elapsed.TotalMicroseconds / steps;
    }

    /// <summary>Runs the game until it is ready to be measured. If that never happens, the game's log says why.</summary>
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
