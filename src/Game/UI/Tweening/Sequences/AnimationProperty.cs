using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>One part of an <see cref="AnimationMono"/>, such as a movement or a sound.</summary>
public abstract class AnimationProperty : IRange
{
    /// <summary>Length in seconds. The animation is as long as its longest part.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>The object of its <see cref="AnimationMono"/>.</summary>
    protected SceneObject? Context { get; private set; }

    /// <summary>Adds this part to a timeline. <paramref name="startTime"/> is the start of the animation.</summary>
    public void AddToTimerSequence(TimerSequence timerSequence, float startTime, SceneObject context)
    {
        Context = context;
        Add(timerSequence, startTime);
    }

    protected virtual void Add(TimerSequence timerSequence, float startTime) => timerSequence.AddRangedEvent(startTime, Duration, this);

    public abstract void RangeEvent(float t, Range_State range_state);

    public virtual void TimerStart() { }

    public virtual void TimerFinish() { }

    public virtual void OnDestroy() { }
}

/// <summary>A part that changes gradually from a start value to an end value.</summary>
public abstract class BlendedProperty : AnimationProperty
{
    public EasingFunction.Easing Easing { get; set; }

    public override void RangeEvent(float t, Range_State range_state) => Show(Easing.Evaluate(t));

    public override void TimerStart() => Show(Easing.Evaluate(0));

    public override void TimerFinish() => Show(Easing.Evaluate(1));

    /// <param name="a">0 at the start and 1 at the end. Some easings go beyond this range.</param>
    protected abstract void Show(float a);
}

/// <summary>A part that happens at one moment. The next animation doesn't wait for it.</summary>
public abstract class MomentProperty : AnimationProperty
{
    protected MomentProperty() => Duration = 0;

    /// <summary>Seconds after the animation's start.</summary>
    public float StartTime { get; set; }

    protected override void Add(TimerSequence timerSequence, float startTime) => timerSequence.AddRangedEvent(startTime + StartTime, 0, this);

    public override void RangeEvent(float t, Range_State range_state)
    {
        if (range_state == Range_State.Start) Happen();
    }

    protected abstract void Happen();
}
