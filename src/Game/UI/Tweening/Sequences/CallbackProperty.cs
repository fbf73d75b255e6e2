/*
 * Invokes OnStart when the timeline reaches StartTime, and OnEnd once ActionDuration has passed.
 */
using static Lumavale.UI.TimerSequence;

namespace Lumavale.UI;

/// <summary>Calls methods of components at its start and its end.</summary>
public sealed class CallbackProperty : AnimationProperty
{
    public float StartTime { get; set; }

    /// <summary>
    /// Sets only when OnEnd runs; the animation's length comes from Duration. At 0, OnStart and
    /// OnEnd run in the same update.
    /// </summary>
    public float ActionDuration { get; set; } = 1;

    public EventList OnStart { get; set; } = new();

    public EventList OnEnd { get; set; } = new();

    protected override void Add(TimerSequence timerSequence, float startTime) => timerSequence.AddRangedEvent(startTime + StartTime, ActionDuration, this);

    public override void RangeEvent(float t, Range_State range_state)
    {
        if (range_state == Range_State.Start) OnStart.Invoke();
        if (range_state == Range_State.End) OnEnd.Invoke();
    }
}
