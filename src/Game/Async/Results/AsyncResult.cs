namespace Lumavale.Async;

/// <summary>
/// A value that arrives later. The code that creates it completes it once, and everything after that is ignored. It can be awaited, yielded by a routine,
/// and given callbacks. Main thread only.
/// </summary>
public sealed class AsyncResult<TResult> : AsyncOutcome, IAsyncResult<TResult>
{
    Action<TResult>? onSuccessResult;
    TaskCompletionSource<TResult>? task;

    public AsyncResult(Action? onComplete, Action? onSuccess, Action<string>? onError = null) : base(onComplete, onSuccess, onError) { }

    public AsyncResult(Action? onSuccess = null, Action<string>? onError = null) : base(null, onSuccess, onError) { }

    public AsyncResult(Action? onComplete, Action<TResult> onSuccess, Action<string>? onError = null) : base(onComplete, null, onError) =>
        onSuccessResult = onSuccess;

    public AsyncResult(Action<TResult> onSuccess, Action<string>? onError = null) : this(null, onSuccess, onError) { }

    /// <summary>The default value until the operation has completed.</summary>
    public TResult? Result { get; private set; }

    public event Action<TResult>? OnSuccessResult
    {
        add
        {
            if (!Completed) onSuccessResult += value;
            else if (!HadError) value?.Invoke(Result!);
        }
        remove => onSuccessResult -= value;
    }

    public Task<TResult> Task
    {
        get
        {
            if (task != null) return task.Task;
            task = new TaskCompletionSource<TResult>();
            if (Completed) SettleTask();
            return task.Task;
        }
    }

    public static implicit operator Task<TResult>(AsyncResult<TResult> result) => result.Task;

    public static AsyncResult<TResult> CreateAlreadyCompleted(TResult result) => new AsyncResult<TResult>().Complete(result);

    public static AsyncResult<TResult> CreateAlreadyFailed(string error, TResult? result = default) =>
        new AsyncResult<TResult>().FailWithError(error, result);

    public static AsyncResult<TResult> FromTask(Task<TResult> task) => FromTask(() => task);

    /// <summary>Starts the work and takes over its outcome; an error is logged as well.</summary>
    public static AsyncResult<TResult> FromTask(Func<Task<TResult>> work)
    {
        var result = new AsyncResult<TResult>();
        Feed().Forget();
        return result;

        async Task Feed()
        {
            try { result.Complete(await work()); }
            catch (Exception error) { result.FailWithException(error); }
        }
    }

    public AsyncResult<TResult> Complete(TResult result)
    {
        if (Completed) return this;
        Result = result;
        Succeed();
        return this;
    }

    public AsyncResult<TResult> FailWithError(string error, TResult? result = default)
    {
        if (Completed) return this;
        Result = result;
        Fail(error);
        return this;
    }

    /// <summary>Fails with the exception, and throws it at the caller too.</summary>
    public AsyncResult<TResult> FailWithException(Exception exception, TResult? result = default)
    {
        if (Completed) return this;
        Result = result;
        Fail(exception.ToString(), exception);
        throw exception;
    }

    /// <summary>Cancels the task. If the work ends later, the callbacks still run.</summary>
    public override void Cancel()
    {
        if (!Completed) task?.TrySetCanceled();
        base.Cancel();
    }

    private protected override void OnSettled()
    {
        if (!HadError) onSuccessResult?.Invoke(Result!);
        SettleTask();
    }

    void SettleTask()
    {
        if (HadError) task?.TrySetException(Exception ?? new InvalidOperationException(Error));
        else task?.TrySetResult(Result!);
    }
}
