namespace Lumavale.Outside;

/// <summary>
/// The clock, the delay and the faults of all outside services. Without a window nothing here follows the wall clock, so a run can be repeated.
/// The world belongs to the data folder: it goes on while a test restarts the game, and begins anew with another folder.
/// </summary>
public static class OutsideWorld
{
    public const int LateFrames = 300;

    /// <summary>Where the clock of a run without a window starts: a Monday morning.</summary>
    public static readonly DateTime FirstMoment = new(2026, 1, 5, 10, 0, 0, DateTimeKind.Utc);

    static readonly List<PlannedFault> faults = [];
    static string? folder;
    static TimeSpan shift;
    static long playedTicks;

    /// <summary>The time of the world; it runs on from whatever it is set to. Any thread may read it.</summary>
    public static DateTime UtcNow
    {
        get => UnshiftedNow + shift;
        set => shift = value - UnshiftedNow;
    }

    /// <summary>How many frames an answer takes; at least one.</summary>
    public static int DelayFrames { get; set; } = 1;

    /// <summary>What the ids that a service makes up follow from. Never a source of secrets.</summary>
    public static int Seed { get; set; }

    /// <summary>A call is setting out; the value is its name, such as "Backend.ExecuteFunction.CompleteLevel".</summary>
    public static event Action<string>? Called;

    static DateTime UnshiftedNow => MainThread.CollectsWorkers ? FirstMoment.AddTicks(Volatile.Read(ref playedTicks)) : DateTime.UtcNow;

    /// <summary>Lets the next calls fail whose names contain <paramref name="on"/>. Of several plans for one call the oldest counts.</summary>
    public static void Fail(Fault fault, string on = "", int times = 1) => faults.Add(new PlannedFault(fault, on, times));

    /// <summary>Drops all faults that are still planned.</summary>
    public static void Mend() => faults.Clear();

    /// <summary>Makes one call to a service: it sets out at once, and answers on the main thread in a later frame, in the order of the calls.</summary>
    /// <param name="name">Service and operation, "Store.Buy": what faults are planned by.</param>
    /// <param name="work">Carries the request out. It starts on the main thread and may end on any; a fault has it run never or twice.</param>
    /// <param name="failed">The service's own answer for a call that was refused, lost, too old or met an outage.</param>
    /// <param name="patience">Seconds after which the service's client gives up a call that hangs, as if the line had broken; without it, never.</param>
    public static async Task<T> Call<T>(string name, Func<Task<T>> work, Func<Fault, T> failed, float patience = float.PositiveInfinity)
    {
        Called?.Invoke(name);
        var fault = TakeFault(name);
        if (fault == Fault.Hangs)
        {
            await Wait.RealSeconds(patience);
            fault = Fault.LostBefore;
        }
        if (fault == Fault.Doubled) await Worker.Collect(work());
        var answer = fault is null or Fault.LostAfter or Fault.Late or Fault.Doubled ? Worker.Collect(work()) : null;
        await Wait.Frames(fault == Fault.Late ? DelayFrames + LateFrames : DelayFrames);
        if (answer == null) return failed(fault!.Value);
        var result = await answer;
        return fault == Fault.LostAfter ? failed(Fault.LostAfter) : result;
    }

    /// <summary>A call that only finds out whether the service answers. For who can't wait for ever, silence counts as a no.</summary>
    public static Task<bool> Reach(string name, float patience = float.PositiveInfinity) => Call(name, () => Task.FromResult(true), _ => false, patience);

    static Fault? TakeFault(string name)
    {
        int index = faults.FindIndex(plan => name.Contains(plan.On, StringComparison.OrdinalIgnoreCase));
        if (index < 0) return null;
        var plan = faults[index];
        if (plan.Times > 1) faults[index] = plan with { Times = plan.Times - 1 };
        else faults.RemoveAt(index);
        return plan.Fault;
    }

    [BeforeFirstScene]
    static void Begin()
    {
        FrameLoop.Each(FramePoint.Input, () => Interlocked.Add(ref playedTicks, (long)(Time.UnscaledDelta * (double)TimeSpan.TicksPerSecond)));
        if (folder == DataFolder.Path) return;
        (folder, shift, playedTicks, DelayFrames, Called) = (DataFolder.Path, TimeSpan.Zero, 0, 1, null);
        Seed = MainThread.CollectsWorkers ? 1 : Random.Shared.Next();
        Mend();
    }
}
