namespace Lumavale.Engine;

/// <summary>
/// For work that comes in hundreds of pieces, like the pictures of a place: half of the cores do it, so that the frames keep theirs. All at once
/// would even take longer, as they wait for each other's memory. Who needs a piece that has not begun does it at once.
/// </summary>
sealed class SpareCores : TaskScheduler
{
    public static readonly SpareCores Shared = new();

    readonly Queue<Task> waiting = new();
    int atWork;

    SpareCores() { }

    public override int MaximumConcurrencyLevel { get; } = Math.Max(1, Environment.ProcessorCount / 2);

    public static Task<T> Run<T>(Func<T> work) => Task.Factory.StartNew(work, default, TaskCreationOptions.None, Shared);

    public static Task Run(Action work) => Task.Factory.StartNew(work, default, TaskCreationOptions.None, Shared);

    protected override void QueueTask(Task task)
    {
        lock (waiting)
        {
            waiting.Enqueue(task);
            if (atWork == MaximumConcurrencyLevel) return;
            atWork++;
        }
        ThreadPool.UnsafeQueueUserWorkItem(static self => self.WorkOff(), this, preferLocal: false);
    }

    void WorkOff()
    {
        while (true)
        {
            Task? next;
            lock (waiting)
                if (!waiting.TryDequeue(out next))
                {
                    atWork--;
                    return;
                }
            TryExecuteTask(next);
        }
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks()
    {
        lock (waiting) return [.. waiting];
    }
}
