namespace Lumavale.Engine;

public static class TaskExtensions
{
    /// <summary>For work that nobody awaits: a failure is logged, a cancellation is not.</summary>
    public static void Forget(this Task task, string? during = null)
    {
        // Not async void: test runners wait for every such method that a test has started.
        if (!task.IsCompletedSuccessfully) _ = Observe();

        async Task Observe()
        {
            try { await task; }
            catch (OperationCanceledException) { }
            catch (Exception error) { EngineLog.Exception(error, during); }
        }
    }

    /// <inheritdoc cref="Forget(Task, string?)"/>
    public static void Forget(this ValueTask task, string? during = null)
    {
        if (task.IsCompletedSuccessfully) task.GetAwaiter().GetResult(); // so that the wait behind it can be used again
        else task.AsTask().Forget(during);
    }

    /// <summary>Ends without an exception when the wait is cancelled, and then returns true.</summary>
    public static async ValueTask<bool> OrCancelled(this ValueTask task)
    {
        try
        {
            await task;
            return false;
        }
        catch (OperationCanceledException) { return true; }
    }

    /// <inheritdoc cref="OrCancelled(ValueTask)"/>
    public static ValueTask<bool> OrCancelled(this Task task) => new ValueTask(task).OrCancelled();

    /// <summary>Waits until the task has ended, in whatever way, but at most for this many real seconds. False when it still runs.</summary>
    public static async ValueTask<bool> EndsWithin(this Task task, float seconds)
    {
        double end = Time.UnscaledNow + seconds;
        while (!task.IsCompleted && Time.UnscaledNow < end) await Wait.NextFrame();
        return task.IsCompleted;
    }
}
