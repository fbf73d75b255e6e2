using System.Runtime.ExceptionServices;
using System.Text.RegularExpressions;

namespace Lumavale.Async;

/// <summary>What to do after an attempt has failed.</summary>
public enum RetryOperation
{
    Retry,
    DontRetryThrowException,
    /// <summary>Ends the call with the default value, as if it had succeeded.</summary>
    DontRetryCallSuccessful,
}

/// <summary>
/// Runs an operation, and runs it again as long as it fails with an error that may be temporary. Retries of all calls take turns, one a frame (see
/// <see cref="RetryPolicyQueue"/>). The error that ends a call reaches its caller unchanged.
/// </summary>
public sealed class RetryPolicy<TResponse>
{
    readonly List<Regex> handledErrorRegex = [];
    TimeSpan retryDelay;
    BeforeRetryCallback? beforeRetry;
    Action? afterAttempt;
    bool handleAllExceptions;

    /// <summary>Decides about a retry; gets the number of retries made so far and the error of the last attempt.</summary>
    public delegate Task<RetryOperation> BeforeRetryCallback(int currentRetryCount, Exception previousError);

    public RetryPolicy<TResponse> HandleAllExceptions()
    {
        handleAllExceptions = true;
        return this;
    }

    /// <summary>Errors whose message contains a match of any of these are retried; the messages of inner errors count too.</summary>
    public RetryPolicy<TResponse> RetryOnErrorRegexMatch(IEnumerable<Regex> regex)
    {
        handledErrorRegex.AddRange(regex);
        return this;
    }

    /// <summary>A wait in game time before every retry.</summary>
    public RetryPolicy<TResponse> WithRetryDelay(TimeSpan delay)
    {
        retryDelay = delay;
        return this;
    }

    public RetryPolicy<TResponse> BeforeRetry(BeforeRetryCallback callback)
    {
        beforeRetry = callback;
        return this;
    }

    /// <summary>Runs after every attempt, failed or not.</summary>
    public RetryPolicy<TResponse> AfterAttempt(Action callback)
    {
        afterAttempt = callback;
        return this;
    }

    /// <param name="asyncCall">Starts the operation anew for each attempt.</param>
    public async Task<TResponse> Call(Func<Task<TResponse>> asyncCall)
    {
        for (int retryCount = 0; ; retryCount++)
        {
            var response = default(TResponse)!;
            ExceptionDispatchInfo? failure = null;
            try { response = await asyncCall(); }
            catch (Exception error) { failure = ExceptionDispatchInfo.Capture(error); }
            afterAttempt?.Invoke();
            if (failure == null) return response;
            if (!CanRetry(failure.SourceException)) failure.Throw();

            EngineLog.Exception(failure.SourceException, "Error received, retrying operation.");
            switch (beforeRetry == null ? RetryOperation.Retry : await beforeRetry(retryCount, failure.SourceException))
            {
                case RetryOperation.DontRetryThrowException:
                    failure.Throw();
                    break;
                case RetryOperation.DontRetryCallSuccessful:
                    return default!;
            }
            if (retryDelay > TimeSpan.Zero) await Wait.Seconds((float)retryDelay.TotalSeconds);
            await RetryPolicyQueue.WaitForTurn();
        }
    }

    public Task Call(Func<Task> asyncCall) => Call(async () =>
    {
        await asyncCall();
        return default(TResponse)!;
    });

    bool CanRetry(Exception error) =>
        error is IExplainedError { Explanation: not null } || handleAllExceptions
        || handledErrorRegex.Exists(regex => ExceptionMatchesErrorRegex(error, regex));

    static bool ExceptionMatchesErrorRegex(Exception? error, Regex regex) => error switch
    {
        null => false,
        AggregateException several => several.InnerExceptions.Any(inner => ExceptionMatchesErrorRegex(inner, regex)),
        _ => regex.IsMatch(error.Message) || ExceptionMatchesErrorRegex(error.InnerException, regex),
    };
}
