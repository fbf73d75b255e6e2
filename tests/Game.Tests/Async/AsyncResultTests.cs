using Lumavale.Tests;

namespace Lumavale.Async;

public class AsyncResultTests : GameTest
{
    readonly List<string> told = [];

    AsyncResult<int> Listening()
    {
        var result = new AsyncResult<int>();
        result.OnComplete += () => told.Add("complete");
        result.OnSuccess += () => told.Add("success");
        result.OnSuccessResult += value => told.Add($"value {value}");
        result.OnError += error => told.Add(error);
        return result;
    }

    [Fact]
    public void It_settles_once_and_late_listeners_hear_what_fits()
    {
        var good = Listening();
        var awaited = good.Task;
        good.Complete(5).Complete(6).FailWithError("late");
        Assert.Equal(["complete", "success", "value 5"], told);
        Assert.Equal(5, StepUntil(awaited));

        told.Clear();
        var bad = Listening().FailWithError("gone");
        bad.OnSuccess += () => told.Add("wrong");
        bad.OnError += error => told.Add($"late {error}");
        Assert.Equal(["complete", "gone", "late gone"], told);
        Assert.Equal("gone", Assert.Throws<InvalidOperationException>(() => StepUntil(bad.Task)).Message);
    }

    [Fact]
    public void It_takes_over_the_outcome_of_a_task()
    {
        Assert.True(AsyncResult<int>.FromTask(Task.FromResult(3)).Completed);

        var error = new IOException("torn");
        var work = new TaskCompletionSource<int>();
        var result = work.Task.AsAsyncResult();
        work.SetException(error);
        Assert.True(result is { Completed: true, HadError: true });
        Assert.Same(error, result.Exception);
        Assert.Contains("torn", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_routine_can_wait_for_it()
    {
        var result = new AsyncResult<int>();
        var end = RoutineRunner.RunToEnd(Steps());
        Step(2);
        Assert.False(end.IsCompleted);
        result.Complete(1);
        StepUntil(end);

        System.Collections.IEnumerator Steps()
        {
            yield return result;
        }
    }
}
