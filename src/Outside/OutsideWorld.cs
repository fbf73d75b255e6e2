namespace Lumavale.Outside;

/// <summary>
/// The clock, the delay and the faults of all outside services. Without a window the clock counts frames, so a run can be repeated. All this belongs to the
/// data folder: it stays when a test restarts the game, and is reset when the folder changes.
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

    /// <summary>The present time for all outside services. After it has been set, it runs on from there. Any thread may read it.</summary>
    public static DateTime UtcNow
    {
        get => UnshiftedNow + shift;
        set => shift = value - UnshiftedNow;
    }

    /// <summary>How many frames an answer takes; at least one.</summary>
    public static int DelayFrames { get; set; } = 1;

    /// <summary>Decides the ids that services make up, but never a secret.</summary>
    public static int Seed { get; set; }

    /// <summary>Raised when a call begins, with its name, such as "Backend.ExecuteFunction.CompleteLevel".</summary>
    public static event Action<string>? Called;

    static DateTime UnshiftedNow => MainThread.CollectsWorkers ? FirstMoment.AddTicks(Volatile.Read(ref playedTicks)) : DateTime.UtcNow;

    /// <summary>Makes the next calls fail whose names contain <paramref name="on"/>. When several plans fit a call, the oldest is used.</summary>
    public static void Fail(Fault fault, string on = "", int times = 1) => faults.Add(new PlannedFault(fault, on, times));

    /// <summary>Drops all faults that are still planned.</summary>
    public static void Mend() => faults.Clear();

    /// <summary>Makes one call to a service. It begins at once and answers on the main thread in a later frame, in the order of the calls.</summary>
    /// <param name="name">Service and operation, such as "Store.Pay". Faults are planned by this name.</param>
    /// <param name="work">Carries the request out. It starts on the main thread and may end on any. A fault may run it twice, or not at all.</param>
    /// <param name="failed">Makes the answer when a fault has failed the call.</param>
    /// <param name="patience">Seconds until a call that hangs counts as lost; by default, never.</param>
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

    /// <summary>Makes a call that only finds out whether the service answers. No answer within <paramref name="patience"/> seconds counts as a no.</summary>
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
        folder = DataFolder.Path;
        shift = TimeSpan.Zero;
        playedTicks = 0;
        DelayFrames = 1;
        Called = null;
        Seed = MainThread.CollectsWorkers ? 1 : Random.Shared.Next();
        Mend();
    }
}
