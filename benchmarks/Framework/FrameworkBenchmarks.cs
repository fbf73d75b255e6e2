/*
 * Measures what it costs to reach a service in two ways, beside a plain field read, and to fire
 * events. The first three share ServiceBenchmark, which starts the frame loop and a single service
 * once, and repeats the read that each passes to it. EventFire needs neither: it registers its own
 * listeners.
 */
using Lumavale.Engine;
using Lumavale.Framework;

namespace Lumavale.Benchmarks;

/// <summary>Looking a service up in the table, as only the first call for a type does.</summary>
sealed class ServiceLookUp : ServiceBenchmark
{
    public override string Name => "framework: 1000 services by look-up";

    public override int Run() => Repeat(static () => ServiceProvider.GetService(typeof(Clock)));
}

sealed class ServiceGet : ServiceBenchmark
{
    public override string Name => "framework: 1000 x Service.Get";

    public override int Run() => Repeat(static () => Service.Get<Clock>());
}

/// <summary>What a read of a field costs, to compare the others with.</summary>
sealed class FieldRead : ServiceBenchmark
{
    static readonly object field = new();

    public override string Name => "framework: 1000 reads of a field";

    public override int Run() => Repeat(static () => field);
}

abstract class ServiceBenchmark : Benchmark
{
    /// <summary>
    /// Static, so all three benchmarks share it: once a run has stored a service or object here, no
    /// Prepare starts the services again. Storing each result also keeps the read from being
    /// optimised away.
    /// </summary>
    static object? last;

    public override void Prepare()
    {
        if (last != null) return;
        TypeTable.Register(typeof(Clock).Assembly);
        FrameLoop.Start();
        // The start is asynchronous, so frames are run until its task has ended.
        var start = new ServiceProvider(new GameSettings { ServiceTypes = [nameof(Clock)] }).InitServicesAsync();
        while (!start.IsCompleted) FrameLoop.Step(1);
    }

    protected static int Repeat(Func<object?> read)
    {
        // 10,000 reads count as 10 steps, so one step is the 1000 reads in the names.
        for (int i = 0; i < 10_000; i++) last = read();
        return 10;
    }

    protected sealed class Clock : IService;
}

sealed class EventFire : Benchmark
{
    readonly record struct Rang(int Times);

    int sum;
    /// <summary>
    /// Prepare runs before every run, and the listeners stay. Without this flag, each run would add
    /// ten more.
    /// </summary>
    bool isListening;

    public override void Prepare()
    {
        if (isListening) return;
        isListening = true;
        for (int i = 0; i < 10; i++)
        {
            // Each listener needs its own copy. If they captured i, all of them would see 10 after
            // the loop. With the copies, Rang(2) adds 2 * (0 + 1 + ... + 9) = 90.
            int weight = i;
            EventManager.Listen<Rang>((_, rang) => sum += rang.Times * weight);
        }
    }

    public override string Name => "framework: 1000 events with ten listeners";

    public override int Run()
    {
        for (int i = 0; i < 1000; i++) EventManager.Fire(this, new Rang(i));
        return 1;
    }
}
