using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// Calls that other threads hand over to the main thread, such as the rest of a method that has awaited them. Each start of the game has its own queue, so
/// that work left over from an earlier start can't reach into it.
/// </summary>
sealed class MainQueue : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> calls = new();
    readonly SemaphoreSlim callSignal = new(0);
    int workers;

    public override void Post(SendOrPostCallback call, object? state)
    {
        calls.Enqueue((call, state));
        if (MainThread.CollectsWorkers) callSignal.Release();
    }

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (!MainThread.IsCurrent) throw new NotSupportedException("Nothing may block a worker until the main thread answers");
        call(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    public void AddWorker() => Interlocked.Increment(ref workers);

    public void ReturnFromWorker(Action result) => Post(_ =>
    {
        Interlocked.Decrement(ref workers);
        result();
    }, null);

    public void Run()
    {
        while (true)
        {
            while (calls.TryDequeue(out var item))
            {
                try { item.Call(item.State); }
                catch (Exception error) { EngineLog.Exception(error); }
            }
            if (!MainThread.CollectsWorkers || App.WantsToQuit || Volatile.Read(ref workers) == 0) return;
            using (new Halt(HaltKind.Workers)) callSignal.Wait(millisecondsTimeout: 100); // with a timeout, as App.Quit wakes nobody
        }
    }
}
