namespace Lumavale.Engine;

/// <summary>
/// Does work that comes in hundreds of pieces, like the pictures of a place, on half of the cores, so that frames keep the others. With all cores it would
/// even take longer, as they would wait for each other's memory. Waiting for a piece that has not begun does it at once, on the thread that waits.
/// </summary>
sealed class SpareCores : TaskScheduler
{
    public static readonly SpareCores Shared = new();

    readonly LinkedList<Task> waitingTasks = new();
    int threadsAtWork;

    SpareCores() { }

    public override int MaximumConcurrencyLevel { get; } = Math.Max(1, Environment.ProcessorCount / 2);

    public static Task<T> Run<T>(Func<T> work, bool comesFirst = false) =>
        Task.Factory.StartNew(work, default, comesFirst ? TaskCreationOptions.None : TaskCreationOptions.PreferFairness, Shared);

    public static Task Run(Action work) => Task.Factory.StartNew(work, default, TaskCreationOptions.PreferFairness, Shared);

    protected override void QueueTask(Task task)
    {
        lock (waitingTasks)
        {
            if (task.CreationOptions.HasFlag(TaskCreationOptions.PreferFairness)) waitingTasks.AddLast(task);
            else waitingTasks.AddFirst(task);
            if (threadsAtWork == MaximumConcurrencyLevel) return;
            threadsAtWork++;
        }
        ThreadPool.UnsafeQueueUserWorkItem(static self => self.WorkOff(), this, preferLocal: false);
    }

    void WorkOff()
    {
        while (true)
        {
            Task next;
            lock (waitingTasks)
            {
                if (waitingTasks.First is not { } first)
                {
                    threadsAtWork--;
                    return;
                }
                next = first.Value;
                waitingTasks.RemoveFirst();
            }
            TryExecuteTask(next);
        }
    }

    // A task that was waiting stays in the list, but never runs twice.
    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks()
    {
        lock (waitingTasks) return [.. waitingTasks];
    }
}
