namespace Lumavale.Async;

/// <summary>What <see cref="AsyncOperation"/> and <see cref="AsyncResult{TResult}"/> have in common: the outcome and its listeners.</summary>
public abstract class AsyncOutcome : IAsyncOperation, IKeepsWaiting
{
    Action? onComplete, onSuccess;
    Action<string>? onError;

    private protected AsyncOutcome(Action? onComplete, Action? onSuccess, Action<string>? onError)
    {
        this.onComplete = onComplete;
        this.onSuccess = onSuccess;
        this.onError = onError;
    }

    public bool Completed { get; private set; }
    public bool HadError { get; private set; }
    public string? Error { get; private set; }
    public Exception? Exception { get; private set; }
    public bool Canceled { get; private set; }

    bool IKeepsWaiting.KeepsWaiting => !Completed;

    public event Action? OnComplete
    {
        add
        {
            if (Completed) value?.Invoke();
            else onComplete += value;
        }
        remove => onComplete -= value;
    }

    public event Action? OnSuccess
    {
        add
        {
            if (!Completed) onSuccess += value;
            else if (!HadError) value?.Invoke();
        }
        remove => onSuccess -= value;
    }

    public event Action<string>? OnError
    {
        add
        {
            if (!Completed) onError += value;
            else if (HadError) value?.Invoke(Error!);
        }
        remove => onError -= value;
    }

    public virtual void Cancel()
    {
        if (!Completed) Canceled = true;
    }

    /// <summary>Runs after the callbacks of either outcome and before <see cref="Completed"/> turns true.</summary>
    private protected virtual void OnSettled() { }

    private protected void Succeed()
    {
        onComplete?.Invoke();
        onSuccess?.Invoke();
        OnSettled();
        Completed = true;
    }

    private protected void Fail(string error, Exception? exception = null)
    {
        HadError = true;
        Error = error;
        Exception = exception;
        onComplete?.Invoke();
        onError?.Invoke(error);
        OnSettled();
        Completed = true;
    }
}
