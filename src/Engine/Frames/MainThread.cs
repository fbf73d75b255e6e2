namespace Lumavale.Engine;

/// <summary>
/// The one thread on which the game runs. Results of other threads come back through its queue, which is emptied once a frame at
/// <see cref="FramePoint.Awaits"/>.
/// </summary>
public static class MainThread
{
    static int threadId = -1;

    /// <summary>False on every other thread, and everywhere until the engine has started.</summary>
    public static bool IsCurrent => Environment.CurrentManagedThreadId == threadId;

    /// <summary>True when each frame waits for the workers that it has started. A run is then repeatable, as it doesn't depend on how fast they are.</summary>
    public static bool CollectsWorkers { get; set; }

    /// <summary>Runs the action on the main thread, at the latest in the next frame.</summary>
    public static void Post(Action action) => Queue.Post(static a => ((Action)a!)(), action);

    /// <summary>Throws on any other thread.</summary>
    public static void Require(string what)
    {
        if (!IsCurrent) throw new InvalidOperationException($"{what} is possible on the main thread only");
    }

    internal static MainQueue Queue { get; private set; } = new();

    internal static void Record()
    {
        threadId = Environment.CurrentManagedThreadId;
        Queue = new MainQueue();
        SynchronizationContext.SetSynchronizationContext(Queue);
    }
}
