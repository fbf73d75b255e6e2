namespace Lumavale.Async;

/// <summary>An <see cref="IAsyncOperation"/> without a value, completed by the code that creates it. A routine can yield it.</summary>
public sealed class AsyncOperation(Action? onComplete, Action? onSuccess, Action<string>? onError = null)
    : AsyncOutcome(onComplete, onSuccess, onError)
{
    public AsyncOperation(Action? onSuccess = null, Action<string>? onError = null) : this(null, onSuccess, onError) { }

    public static AsyncOperation CreateAlreadyCompleted()
    {
        var operation = new AsyncOperation();
        operation.Complete();
        return operation;
    }

    public static AsyncOperation CreateAlreadyFailed(string error)
    {
        var operation = new AsyncOperation();
        operation.FailWithError(error);
        return operation;
    }

    public void Complete()
    {
        if (!Completed) Succeed();
    }

    public void FailWithError(string error)
    {
        if (!Completed) Fail(error);
    }

    /// <summary>Fails with the exception, and throws it at the caller too.</summary>
    public void FailWithException(Exception exception)
    {
        if (Completed) return;
        Fail(exception.ToString(), exception);
        throw exception;
    }
}
