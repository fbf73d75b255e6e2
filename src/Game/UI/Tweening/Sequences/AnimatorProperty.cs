/*
 * Plays an animator state as a timed range: Add looks up its length, TimerStart rebinds the
 * animator, and RangeEvent starts the state once.
 */
using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>Plays one state of an animator, for the length of that state.</summary>
public sealed class AnimatorProperty : AnimationProperty
{
    public float StartTime { get; set; }

    public Animator? AnimatorToPlay { get; set; }

    /// <summary>The state's name.</summary>
    public string? Clip { get; set; }

    protected override void Add(TimerSequence timerSequence, float startTime)
    {
        if (Clip == null) return;
        // The animation's MaxDuration is read after this, so it counts the length found here, or 0
        // without an animator or a matching state.
        Duration = AnimatorToPlay?.Find(Clip)?.Length ?? 0;
        timerSequence.AddRangedEvent(startTime + StartTime, Duration, this);
    }

    public override void RangeEvent(float t, Range_State range_state)
    {
        // Clip can't be null here, because Add puts no part without one on the timeline.
        if (range_state == Range_State.Start && AnimatorToPlay.Exists()) AnimatorToPlay.Play(Clip!);
    }

    public override void TimerStart()
    {
        if (AnimatorToPlay.Exists()) AnimatorToPlay.Rebind();
    }

    public override void TimerFinish()
    {
        if (AnimatorToPlay.Exists()) AnimatorToPlay.Play(Clip!, 1);
    }
}
