using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// The one thread on which the game lives. Work of other threads comes back through its queue, which is emptied once a frame
/// at <see cref="FramePoint.Awaits"/>.
/// </summary>
public static class MainThread
{
    static readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> queue = new();
    static readonly SemaphoreSlim arrived = new(0);
    static int threadId = -1;
    static int outstanding;

    /// <summary>False on every other thread, and everywhere until the engine has started.</summary>
    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>
    /// Without a window, each frame waits for the workers it has started: a run then depends on nothing but its steps.
    /// </summary>
    public static bool CollectsWorkers { get; set; }

    /// <summary>Runs the action on the main thread, at the latest in the next frame.</summary>
    public static void Post(Action action) => Enqueue(static a => ((Action)a!)(), action);

    /// <summary>Throws where the engine may not be touched.</summary>
    public static void Require(string what)
    {
        if (!IsCurrent) throw new InvalidOperationException($"{what} is possible on the main thread only");
    }

    internal static void Record()
    {
        threadId = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(new Context());
    }

    internal static void AddWorker() => Interlocked.Increment(ref outstanding);

    internal static void ReturnFromWorker(Action result) => Post(() =>
    {
        Interlocked.Decrement(ref outstanding);
        result();
    });

    internal static void RunQueue()
    {
        do
        {
            while (queue.TryDequeue(out var item))
            {
                try { item.Call(item.State); }
                catch (Exception error) { EngineLog.Exception(error); }
            }
        }
        while (CollectsWorkers && !App.WantsToQuit && Volatile.Read(ref outstanding) > 0 && Await());

        static bool Await()
        {
            arrived.Wait();
            return true;
        }
    }

    static void Enqueue(SendOrPostCallback call, object? state)
    {
        queue.Enqueue((call, state));
        if (CollectsWorkers) arrived.Release();
    }

    /// <summary>Brings the rest of an awaiting method back to the main thread.</summary>
    sealed class Context : SynchronizationContext
    {
        public override void Post(SendOrPostCallback call, object? state) => Enqueue(call, state);

        public override void Send(SendOrPostCallback call, object? state)
        {
            if (!IsCurrent) throw new NotSupportedException("Nothing may block a worker until the main thread answers");
            call(state);
        }

        public override SynchronizationContext CreateCopy() => this;
    }
}
