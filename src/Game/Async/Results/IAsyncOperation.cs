namespace Lumavale.Async;

/// <summary>
/// Work that finishes later and settles once. A callback that is added after that runs at once, if it fits the outcome.
/// <see cref="Completed"/> turns true when all callbacks have run.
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

    /// <summary>Tells the one who works that nobody waits any more. The operation may still settle.</summary>
    void Cancel();
}
