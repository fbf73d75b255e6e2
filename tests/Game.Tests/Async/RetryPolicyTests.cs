using System.Text.RegularExpressions;
using Lumavale.Tests;

namespace Lumavale.Async;

public class RetryPolicyTests : GameTest
{
    readonly List<string> told = [];
    int attempts;

    Func<Task<int>> FailTimes(int times, Exception error) => async () =>
    {
        await Wait.NextFrame();
        return ++attempts > times ? attempts : throw error;
    };

    RetryPolicy<int> Policy() => new RetryPolicy<int>()
        .RetryOnErrorRegexMatch([new Regex("busy", RegexOptions.IgnoreCase)])
        .AfterAttempt(() => told.Add("attempt"));

    T Run<T>(Task<T> call)
    {
        using var _ = FrameLoop.Each(FramePoint.Update, RetryPolicyQueue.ProcessRetries);
        return StepUntil(call);
    }

    public static TheoryData<Exception, bool> Errors => new()
    {
        { new IOException("Server BUSY, sorry"), true },
        { new IOException("outer", new IOException("inner", new IOException("busy"))), true },
        { new AggregateException("busy", new IOException("other")), false }, // only the error inside counts
        { new AggregateException("other", new IOException("x"), new IOException("busy")), true },
        { new IOException("refused"), false },
    };

    [Theory, MemberData(nameof(Errors))]
    public void Only_errors_that_pass_by_themselves_are_retried(Exception error, bool isRetried)
    {
        var call = Policy().Call(FailTimes(2, error));
        if (isRetried) Assert.Equal(3, Run(call));
        else Assert.Same(error, Assert.ThrowsAny<Exception>(() => Run(call)));
        Assert.Equal(isRetried ? 3 : 1, told.Count);
        TakeErrors();
    }

    [Theory]
    [InlineData(RetryOperation.DontRetryCallSuccessful)]
    [InlineData(RetryOperation.DontRetryThrowException)]
    public void The_callback_before_a_retry_can_end_the_call(RetryOperation answer)
    {
        var error = new IOException("busy");
        var call = Policy().BeforeRetry((count, previous) =>
        {
            Assert.Same(error, previous);
            told.Add($"retry {count}");
            return Task.FromResult(count == 0 ? RetryOperation.Retry : answer);
        }).Call(FailTimes(9, error));

        if (answer == RetryOperation.DontRetryCallSuccessful) Assert.Equal(0, Run(call));
        else Assert.Same(error, Assert.Throws<IOException>(() => Run(call)));
        Assert.Equal(["attempt", "retry 0", "attempt", "retry 1"], told);
        TakeErrors();
    }

    [Fact]
    public void Retries_take_turns_one_a_frame()
    {
        var calls = Enumerable.Range(0, 3).Select(i =>
        {
            bool isRetry = false;
            return Policy().Call(() =>
            {
                if (!isRetry)
                {
                    isRetry = true;
                    throw new IOException("busy");
                }
                told.Add($"{i} in {Time.Frame}");
                return Task.FromResult(i);
            });
        }).ToArray();
        told.Clear();

        Run(Task.WhenAll(calls));
        Assert.Equal(["0 in 1", "1 in 2", "2 in 3"], told.Where(line => line != "attempt"));
        TakeErrors();
    }
}
