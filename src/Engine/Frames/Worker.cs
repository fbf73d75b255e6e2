namespace Lumavale.Engine;

/// <summary>Runs work on another thread. A task that was started on the main thread also completes there.</summary>
public static class Worker
{
    public static Task<T> Run<T>(Func<T> work) => MainThread.IsCurrent ? Await(Task.Run(work)) : Task.Run(work);

    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Brings the outcome of work that is already under way (a web request, a file) back to the main thread.</summary>
    public static Task<T> Collect<T>(Task<T> work) => work.IsCompleted || !MainThread.IsCurrent ? work : Await(work);

    /// <summary>
    /// Results always go through the queue, even when they are ready at once. So it doesn't depend on a thread's speed when the awaiting code goes on.
    /// </summary>
    static Task<T> Await<T>(Task<T> work)
    {
        var result = new TaskCompletionSource<T>();
        var queue = MainThread.Queue;
        queue.AddWorker();
        work.ContinueWith(done => queue.ReturnFromWorker(() => result.SetFromTask(done)), TaskContinuationOptions.ExecuteSynchronously);
        return result.Task;
    }
}
