using System.Numerics;
using Lumavale.Engine;

namespace Lumavale.Tests;

public class TweenTests : GameTest
{
    readonly SceneObject box = new("box");
    readonly List<string> log = [];

    Action Note(string text) => () => log.Add(text);

    [Fact]
    public void A_tween_ends_after_its_time_and_then_calls_back()
    {
        var tween = box.LocalMoveTo(new Vector2(10, 0), 1).Eased(Ease.Linear).OnComplete(Note("complete")).OnEnd(Note("end"));
        Step(1, .25f);
        Assert.Equal(2.5f, box.LocalPosition.X, 4);
        Step(2, .25f);
        Assert.True(tween.IsActive);
        Step(1, .25f);
        Assert.Equal(10, box.LocalPosition.X);
        Assert.False(tween.IsActive);
        Assert.Equal(["complete", "end"], log);
    }

    [Fact]
    public void Delay_and_time_scale()
    {
        var scaled = box.LocalMoveBy(new Vector2(1, 0), 1).Eased(Ease.Linear).After(.5f);
        var other = new SceneObject("other");
        other.ScaleTo(2, 1).Eased(Ease.Linear).Unscaled();
        Time.Scale = .5f;
        Step(2, .25f);
        Assert.Equal((0f, 1.5f), (box.LocalPosition.X, other.LocalScale.X));
        Time.Scale = 1;
        Step(3, .25f);
        Assert.Equal(.5f, box.LocalPosition.X, 4);
        Step(2, .25f);
        Assert.Equal((1f, false), (box.LocalPosition.X, scaled.IsActive));
    }

    [Fact]
    public void A_killed_tween_stays_or_jumps_and_a_finished_one_answers_nothing()
    {
        var first = box.LocalMoveTo(new Vector2(4, 0), 1).Eased(Ease.Linear).OnComplete(Note("complete")).OnEnd(Note("end"));
        Step(2, .25f);
        first.Kill();
        first.Kill(complete: true);
        Assert.Equal((2f, "end"), (box.LocalPosition.X, string.Join(' ', log)));
        log.Clear();
        var second = box.LocalMoveTo(new Vector2(4, 0), 1).OnComplete(Note("complete")).OnEnd(Note("end"));
        Assert.False(first.IsActive);
        first.Complete();
        Assert.Empty(log);
        second.Kill(complete: true);
        Assert.Equal((4f, "complete end"), (box.LocalPosition.X, string.Join(' ', log)));
    }

    [Fact]
    public void A_sequence_plays_its_parts_and_calls_in_their_order_even_in_one_long_step()
    {
        var sequence = Tweens.Sequence()
            .Append(box.LocalMoveTo(new Vector2(1, 0), .1f).OnComplete(Note("moved")))
            .Join(box.ScaleTo(3, .05f))
            .Call(Note("between"))
            .Insert(.15f, box.LocalMoveBy(new Vector2(1, 0), .1f))
            .Call(.12f, Note("at .12"))
            .OnComplete(Note("complete"));
        Assert.Equal(.25f, sequence.Duration, 4);
        Step();
        Step(1, .3f);
        Assert.Equal(["moved", "between", "at .12", "complete"], log);
        Assert.Equal((2f, 3f), (box.LocalPosition.X, box.LocalScale.X));
    }

    [Fact]
    public void A_sequence_can_restart_itself_from_a_call_at_its_end()
    {
        var sequence = Tweens.Sequence();
        sequence.Append(box.LocalMoveBy(new Vector2(1, 0), .5f).Eased(Ease.Linear)).Call(() =>
        {
            log.Add("again");
            if (log.Count < 3) sequence.Restart();
        });
        Step(10, .25f);
        Assert.Equal((3, 1f), (log.Count, box.LocalPosition.X));
        Assert.False(sequence.IsActive);
    }

    [Fact]
    public void A_restarted_sequence_begins_where_it_did_and_its_parts_wait_for_their_turn_again()
    {
        var sequence = Tweens.Sequence().Append(box.LocalMoveBy(new Vector2(1, 0), .5f).Eased(Ease.Linear)).Join(box.LocalMoveBy(new Vector2(4, 0), 1).Eased(Ease.Linear).After(.5f));
        Step(3, .25f);
        Assert.Equal(2, box.LocalPosition.X, 4);
        sequence.Restart();
        Assert.Equal(0, box.LocalPosition.X);
        Step(1, .25f);
        Assert.Equal(.5f, box.LocalPosition.X, 4);
        Step(5, .25f);
        Assert.Equal((5f, false), (box.LocalPosition.X, sequence.IsActive));
    }

    [Fact]
    public void Waiting_ends_normally_when_the_token_is_cancelled()
    {
        foreach (bool complete in new[] { false, true })
        {
            box.LocalPosition = default;
            var source = new CancellationTokenSource();
            var wait = box.LocalMoveTo(new Vector2(1, 0), 1).Eased(Ease.Linear).Wait(source.Token, complete);
            Step(1, .25f);
            Assert.False(wait.IsCompleted);
            source.Cancel();
            Assert.True(wait.IsCompletedSuccessfully);
            Assert.Equal(complete ? 1 : .25f, box.LocalPosition.X);
        }
        Assert.True(default(Tween).Wait().IsCompleted);
    }

    [Fact]
    public void A_tween_begun_inside_a_frame_lasts_as_long_as_one_begun_between_frames()
    {
        async Task<float> Play(bool inside)
        {
            if (inside) await Wait.NextFrame();
            double start = Time.Now;
            await box.ScaleTo(2, .5f);
            return (float)(Time.Now - start);
        }
        var tasks = new[] { Play(false), Play(true) };
        Step(3, .25f);
        Assert.All(tasks, task => Assert.Equal((true, .5f), (task.IsCompleted, task.Result)));
    }

    [Fact]
    public void Manual_tweens_move_only_when_told()
    {
        box.LocalMoveTo(new Vector2(1, 0), 1).Eased(Ease.Linear).Manual();
        box.ScaleTo(2, 1).Eased(Ease.Linear).Manual().Unscaled();
        Step(10);
        Assert.Equal(0, box.LocalPosition.X);
        Tweens.RunManual(.25f, .5f);
        Assert.Equal((.25f, 1.5f), (box.LocalPosition.X, box.LocalScale.X));
    }

    [Fact]
    public void Shakes_and_punches_come_back()
    {
        box.LocalPosition = new Vector2(5, 5);
        box.ShakePosition(.5f, new Vector2(.4f));
        box.ShakeRotation(.5f, 20);
        var bell = new SceneObject("bell");
        bell.PunchRotation(.5f, 20);
        float far = 0;
        float turned = 0;
        float swung = 0;
        for (int i = 0; i < 30; i++)
        {
            Step();
            far = Math.Max(far, Vector2.Distance(box.LocalPosition, new Vector2(5, 5)));
            turned = Math.Max(turned, MathF.Abs(box.LocalRotation));
            swung = Math.Max(swung, MathF.Abs(bell.LocalRotation));
        }
        Assert.InRange(far, .1f, .6f);
        Assert.InRange(turned, 3, 20);
        Assert.InRange(swung, 10, 20);
        Step();
        Assert.Equal((new Vector2(5, 5), 0f, 0f), (box.LocalPosition, box.LocalRotation, bell.LocalRotation));
    }

    [Fact]
    public void Turning_takes_the_shorter_way()
    {
        box.LocalRotation = 350;
        box.LocalRotateTo(10, 1).Eased(Ease.Linear);
        Step(2, .25f);
        Assert.Equal(360, box.LocalRotation, 3);
    }

    [Fact]
    public void A_tween_dies_with_its_object_or_its_first_error()
    {
        var gone = box.LocalMoveTo(new Vector2(1, 0), 1).OnEnd(Note("end"));
        var broken = Tweens.To(() => 0f, _ => throw new InvalidOperationException("broken"), 1, 1).OnEnd(Note("end"));
        box.Destroy();
        Step();
        Assert.False(gone.IsActive || broken.IsActive);
        Assert.Equal(2, log.Count);
        Assert.Single(TakeErrors());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void What_waits_for_the_end_hears_of_it_after_an_error_too(bool inSequence)
    {
        var tween = box.LocalMoveTo(new Vector2(1, 0), .1f).OnComplete(() => throw new InvalidOperationException("broken")).OnEnd(Note("end"));
        if (inSequence) Tweens.Sequence().Append(tween);
        Step(2, .25f);
        Assert.Equal(["end"], log);
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void Running_tweens_allocate_nothing()
    {
        for (int i = 0; i < 50; i++) box.ShakePosition(100, Vector2.One);
        Tweens.Sequence().Append(box.ScaleTo(2, 50)).Append(box.ScaleTo(1, 50));
        Step(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
