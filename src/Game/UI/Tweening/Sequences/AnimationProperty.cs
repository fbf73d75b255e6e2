using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>One thing that an <see cref="AnimationMono"/> does. By itself it lasts for its duration and does nothing.</summary>
public abstract class AnimationProperty : IRange
{
    /// <summary>Its share of the animation's length.</summary>
    public float Duration { get; set; } = 1;

    /// <summary>The object of its <see cref="AnimationMono"/>.</summary>
    protected SceneObject? Context { get; private set; }

    /// <summary>Puts it on the timeline of a play.</summary>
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

/// <summary>Gives its object a look for every moment between a start and an end.</summary>
public abstract class BlendedProperty : AnimationProperty
{
    public EasingFunction.Easing Easing { get; set; }

    public override void RangeEvent(float t, Range_State range_state) => Show(Easing.Evaluate(t));

    public override void TimerStart() => Show(Easing.Evaluate(0));

    public override void TimerFinish() => Show(Easing.Evaluate(1));

    /// <param name="a">0 at the start, 1 at the end, and beyond where the easing goes.</param>
    protected abstract void Show(float a);
}

/// <summary>Happens at one moment: it takes no time of its animation.</summary>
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
