using System.Collections;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class WaitTests : GameTest
{
    [Fact]
    public void Waits_end_at_their_point_of_a_later_frame()
    {
        var log = new List<string>();
        async void Follow(string name, Func<ValueTask> wait)
        {
            await wait();
            log.Add($"{name}@{Time.Frame}");
        }

        Step();
        Follow("until", () => Wait.Until(() => true));
        Follow("next", () => Wait.NextFrame());
        Follow("three", () => Wait.Frames(3));
        Follow("late", () => Wait.At(FramePoint.LateUpdate));
        Follow("second", () => Wait.Seconds(.5f));
        Time.Scale = .5f;
        Step(6, .25f);

        Assert.Equal(["until@2", "next@2", "late@2", "three@4", "second@5"], log);
    }

    [Fact]
    public void A_game_that_has_been_open_for_weeks_waits_no_longer()
    {
        Time.Scale = 1000;
        Step(7000, Time.LongestDelta);
        Time.Scale = 1;
        int start = Time.Frame;
        StepUntil(Wait.Seconds(.1f).AsTask());
        Assert.InRange(Time.Frame - start, 6, 7);
    }

    [Fact]
    public void A_finished_task_goes_on_in_the_same_call_and_a_cancelled_wait_throws()
    {
        using var cancel = new CancellationTokenSource();
        var source = new TaskCompletionSource();
        int reached = 0;
        async Task Work()
        {
            await Task.CompletedTask;
            reached = 1;
            await source.Task;
            reached = 2;
            await Wait.Until(() => false, cancel.Token);
        }

        var task = Work();
        Assert.Equal(1, reached);
        source.SetResult();
        Assert.Equal(2, reached);
        cancel.Cancel();
        Assert.False(task.IsCompleted);
        Step();
        Assert.True(task.IsCanceled);
    }

    [Fact]
    public void Results_of_workers_arrive_within_the_frame_that_waits_for_them()
    {
        var threads = new List<bool>();
        async Task Work()
        {
            threads.Add(await Worker.Run(() =>
            {
                Thread.Sleep(20);
                return MainThread.IsCurrent;
            }));
            threads.Add(MainThread.IsCurrent);
        }

        var task = Work();
        Step(); // in tests, each frame waits for the workers
        Assert.True(task.IsCompletedSuccessfully);
        Assert.Equal([false, true], threads);
        Assert.Throws<InvalidOperationException>(() => Task.Run(async () => await Wait.NextFrame()).GetAwaiter().GetResult());
    }

    [Fact]
    public void Routines_step_nest_and_end_with_their_host()
    {
        var log = new List<string>();
        Ticker? host = null;
        IEnumerator Inner()
        {
            log.Add($"inner {Time.Frame}");
            yield return null;
        }
        IEnumerator Outer(bool endsItself)
        {
            try
            {
                log.Add($"start {Time.Frame}");
                yield return Inner();
                log.Add($"after {Time.Frame}");
                if (endsItself) host!.Object.SetActive(false);
                yield return RoutineWait.Seconds(1);
                log.Add("never");
            }
            finally { log.Add("end"); }
        }

        host = new SceneObject("host").Add<Ticker>();
        var routine = host.StartRoutine(Outer(endsItself: false));
        Step(2);
        host.Object.SetActive(false);
        Assert.Equal(["start 0", "inner 0", "after 1", "end"], log);
        host.Object.SetActive(true);
        Step(10, .3f);
        Assert.False(routine.IsRunning);
        Assert.Equal(4, log.Count);

        host.StartRoutine(Outer(endsItself: true));
        Step(10, .3f);
        Assert.Equal(["start 12", "inner 12", "after 13", "end"], log.Skip(4));
    }

    [Fact]
    public void A_routine_that_was_stopped_asks_nothing_more()
    {
        int asked = 0;
        IEnumerator Steps()
        {
            yield return RoutineWait.Until(() => ++asked < 0);
        }

        Action<Ticker, Routine>[] ends = [(_, routine) => routine.Stop(), (host, _) => host.Object.SetActive(false), (host, _) => host.Destroy()];
        foreach (var end in ends)
        {
            asked = 0;
            var host = new SceneObject("host").Add<Ticker>();
            var routine = host.StartRoutine(Steps());
            Step(2);
            end(host, routine);
            Step(3);
            Assert.Equal(2, asked);
        }
    }

    [Fact]
    public void What_an_earlier_game_has_under_way_never_reaches_a_later_one()
    {
        var work = new TaskCompletionSource<int>();
        bool goesOn = false;
        async Task Use()
        {
            await Worker.Collect(work.Task);
            goesOn = true;
        }

        Use().Forget();
        App.Quit();
        Step(); // doesn't wait for the worker
        FrameLoop.Start();
        work.SetResult(1);
        Step(3);
        Assert.False(goesOn);
    }

    public sealed class Ticker : Component;
}
