namespace Lumavale.Engine;

/// <summary>The way to work off the main thread. The task that it returns completes on the main thread.</summary>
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

    /// <summary>Also what has just ended goes through the queue: when its waiter goes on must not depend on how quick a thread was.</summary>
    static Task<T> Await<T>(Task<T> work)
    {
        var (result, queue) = (new TaskCompletionSource<T>(), MainThread.Queue);
        queue.AddWorker();
        work.ContinueWith(done => queue.ReturnFromWorker(() => result.SetFromTask(done)), TaskContinuationOptions.ExecuteSynchronously);
        return result.Task;
    }
}
