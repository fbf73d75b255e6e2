namespace Lumavale.Async;

/// <summary>Where the retries of all <see cref="RetryPolicy{TResponse}"/> calls wait for their turn: one a frame, the oldest first.</summary>
public static class RetryPolicyQueue
{
    static readonly Queue<TaskCompletionSource> retryActions = new();

    /// <summary>Lets the next retry run. The start-up component calls this once a frame.</summary>
    public static void ProcessRetries()
    {
        if (retryActions.TryDequeue(out var turn)) turn.SetResult();
    }

    internal static Task WaitForTurn()
    {
        var turn = new TaskCompletionSource();
        retryActions.Enqueue(turn);
        return turn.Task;
    }

    [BeforeFirstScene]
    static void Init() => retryActions.Clear();
}
