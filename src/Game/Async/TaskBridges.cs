namespace Lumavale.Async;

/// <summary>Continues a task with a callback. An error or a cancellation passes on to the new task.</summary>
public static class TaskBridges
{
    public static AsyncResult<T> AsAsyncResult<T>(this Task<T> task) => AsyncResult<T>.FromTask(task);

    public static async Task Then(this Task task, Action callback)
    {
        await task;
        callback();
    }

    public static async Task Then<TIn>(this Task<TIn> task, Action<TIn> callback) => callback(await task);

    public static async Task<TOut> Then<TOut>(this Task task, Func<Task<TOut>> callback)
    {
        await task;
        return await callback();
    }

    public static async Task<TOut> Then<TIn, TOut>(this Task<TIn> task, Func<TIn, Task<TOut>> callback) => await callback(await task);

    /// <summary>Fails with a <see cref="TimeoutException"/> when there is no answer in time; the task itself goes on.</summary>
    public static async Task<T> Within<T>(this Task<T> task, float seconds) =>
        await task.EndsWithin(seconds) ? await task : throw new TimeoutException($"No answer within {seconds} seconds");
}
