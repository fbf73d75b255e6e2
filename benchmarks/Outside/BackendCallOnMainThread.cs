using System.Diagnostics;

namespace Lumavale.Benchmarks;

/// <summary>Measures only the sending, and the frame that handles the answer. In between the main thread sleeps, as if the game drew a picture.</summary>
sealed class BackendCallOnMainThread : BackendCall
{
    const int Calls = 60, MillisecondsBetweenFrames = 16;

    public override string Name => "backend: a function call, on the main thread";

    public override (double Microseconds, double Bytes, double? Ratio) Measure(TimeSpan time)
    {
        Prepare();
        var times = new List<double>();
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Calls; i++)
        {
            var clock = Stopwatch.StartNew();
            var call = Win();
            clock.Stop();
            Thread.Sleep(MillisecondsBetweenFrames);
            clock.Start();
            Finish(call);
            times.Add(clock.Elapsed.TotalMicroseconds);
        }
        return (Median(times), (GC.GetAllocatedBytesForCurrentThread() - allocated) / (double)Calls, null);
    }
}
