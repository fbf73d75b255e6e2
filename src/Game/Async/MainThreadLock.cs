using System.Diagnostics;
using Lumavale.Backend;

namespace Lumavale.Async;

/// <summary>
/// Keeps operations that take several frames from mixing on the main thread: only one at a time can hold the lock. To hold it, write
/// <c>using (await guard.Lock("Save the event"))</c>. A free lock is taken at once; whoever waits looks once a frame, in no fixed order.
/// </summary>
public sealed class MainThreadLock
{
    static CancellationTokenSource globalLockCancelSource = new();

    UnlockOnDispose? holder;

    /// <summary>True to log each time that a lock is taken or released. The server's document can set it, to find out where something hangs.</summary>
    public static bool LogMainThreadLocks { get; set; }

    /// <summary>True while somebody holds the lock.</summary>
    public bool LockActive
    {
        get
        {
            if (holder is { IsCancelled: true }) Unlock();
            return holder != null;
        }
    }

    /// <summary>What the holder does; null while the lock is free.</summary>
    public string? CurrentLockReason => holder?.Reason;

    /// <summary>Where the holder took the lock; null while it is free.</summary>
    public string? LockStackTrace => holder?.Stack.ToString();

    /// <summary>Waits until the lock is free and holds it until the result is disposed.</summary>
    /// <param name="logErrorOnLongWait">True to warn, once for each holder, when this takes longer than <paramref name="longWaitWarningTime"/> seconds.</param>
    /// <param name="onDispose">Runs when the lock is free again.</param>
    public async ValueTask<IDisposable> Lock(
        string reason, bool logErrorOnLongWait = true, float longWaitWarningTime = 15, Action? onDispose = null)
    {
        double start = Time.UnscaledNow;
        while (LockActive)
        {
            await Wait.NextFrame();
            if (!logErrorOnLongWait || holder is not { LongLockLogged: false } || Time.UnscaledNow - start <= longWaitWarningTime) continue;
            holder.LongLockLogged = true;
            EngineLog.Warning(
                $"Long wait for main thread lock, trying to: {reason}, waiting: {holder.Reason}, waiting on stack: \n{holder.Stack}");
        }
        if (Service.TryGet<IPlayerSessionService>() is { } session) session.AppLostFocus += OnAppLostFocus;
        if (LogMainThreadLocks) EngineLog.Info("Main thread LOCKED: " + reason);
        holder = new UnlockOnDispose(this, reason, onDispose, globalLockCancelSource.Token);
        return holder;
    }

    /// <summary>Releases all locks, as each start of the game does.</summary>
    [BeforeFirstScene]
    public static void RefreshLocks()
    {
        globalLockCancelSource.Cancel();
        globalLockCancelSource = new CancellationTokenSource();
    }

    void Unlock()
    {
        holder = null;
        if (Service.TryGet<IPlayerSessionService>() is { } session) session.AppLostFocus -= OnAppLostFocus;
    }

    /// <summary>Stops any warning about this holder, because time in the background is no sign of a fault.</summary>
    void OnAppLostFocus()
    {
        if (holder != null) holder.LongLockLogged = true;
    }

    /// <summary>Holds the lock until it is disposed. Disposing it again, or after all locks were released, doesn't touch the next holder.</summary>
    sealed class UnlockOnDispose(MainThreadLock owner, string reason, Action? onDispose, CancellationToken token) : IDisposable
    {
        public string Reason => reason;
        public StackTrace Stack { get; } = new(skipFrames: 2);
        public bool IsCancelled => token.IsCancellationRequested;
        public bool LongLockLogged { get; set; }

        public void Dispose()
        {
            if (owner.holder != this) return;
            if (LogMainThreadLocks) EngineLog.Info("Main thread UNLOCKED: " + reason);
            owner.Unlock();
            onDispose?.Invoke();
        }
    }
}
