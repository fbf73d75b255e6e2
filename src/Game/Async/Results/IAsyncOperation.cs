namespace Lumavale.Async;

/// <summary>
/// Work that completes later, and only once. A callback that is added after that runs at once, if it fits the outcome. <see cref="Completed"/> turns true
/// when all callbacks have run.
/// </summary>
public interface IAsyncOperation
{
    bool Completed { get; }
    bool HadError { get; }
    string? Error { get; }
    Exception? Exception { get; }
    bool Canceled { get; }

    event Action? OnComplete;
    event Action? OnSuccess;
    event Action<string>? OnError;

    /// <summary>Tells the operation that nobody waits for it any more. It may still complete.</summary>
    void Cancel();
}
