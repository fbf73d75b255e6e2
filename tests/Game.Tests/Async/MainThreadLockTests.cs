using Lumavale.Backend;
using Lumavale.Tests;

namespace Lumavale.Async;

public class MainThreadLockTests : GameTest
{
    readonly MainThreadLock guard = new();
    readonly List<string> warnings = [];

    async Task<IDisposable> Take(string reason) => await guard.Lock(reason);

    [Fact]
    public void One_holds_it_at_a_time_and_disposing_twice_frees_nobody_else()
    {
        var first = StepUntil(Take("first"), mostFrames: 0);
        var second = Take("second");
        Step(3);
        Assert.False(second.IsCompleted);
        Assert.Equal("first", guard.CurrentLockReason);

        first.Dispose();
        var next = StepUntil(second);
        first.Dispose();
        Assert.Equal("second", guard.CurrentLockReason);

        next.Dispose();
        Assert.False(guard.LockActive);
        Assert.Null(guard.LockStackTrace);
    }

    [Fact]
    public void A_refresh_ends_every_holding_and_its_late_dispose_is_harmless()
    {
        var old = StepUntil(Take("old"));
        MainThreadLock.RefreshLocks();
        Assert.False(guard.LockActive);
        Assert.True(Take("new").IsCompleted);
        old.Dispose();
        Assert.Equal("new", guard.CurrentLockReason);
    }

    [Fact]
    public void A_long_wait_is_told_once_for_each_holder()
    {
        EngineLog.Written += Hear;
        var holder = StepUntil(Take("save the event"));
        var load = Take("load");
        _ = Take("clear");
        Step(40, 1 / 3f); // 13 seconds; the warning comes after 15
        Assert.Empty(warnings);
        Step(20, 1 / 3f);
        EngineLog.Written -= Hear;
        Assert.StartsWith("Long wait for main thread lock, trying to: load, waiting: save the event, waiting on stack: ", Assert.Single(warnings));
        holder.Dispose();
        StepUntil(load);
    }

    sealed class Session : IPlayerSessionService
    {
        public event Action? AppLostFocus;

        public void LoseFocus() => AppLostFocus?.Invoke();
    }

    [Fact]
    public void Time_in_the_background_is_no_long_wait_also_for_a_holder_who_had_to_wait()
    {
        StepUntil(new ServiceProvider(new GameSettings { ServiceTypes = [nameof(Session)] }).InitServicesAsync());
        EngineLog.Written += Hear;
        var first = StepUntil(Take("first"));
        var second = Take("second");
        first.Dispose();
        using var holder = StepUntil(second);
        _ = Take("third");
        Service.Get<Session>().LoseFocus();
        Step(60, 1 / 3f);
        EngineLog.Written -= Hear;
        Assert.Empty(warnings);
    }

    void Hear(LogLine line)
    {
        if (line.Kind == LogKind.Warning) warnings.Add(line.Text);
    }
}
