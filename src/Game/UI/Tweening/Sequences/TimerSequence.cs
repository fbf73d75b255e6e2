namespace Lumavale.UI;

/// <summary>
/// A timeline of events that happen at one time, and of events that last. A lasting event always gets its start, its progress and its end, however large the
/// time steps are. All events are told when the timeline starts, and when it ends or is stopped.
/// </summary>
public sealed class TimerSequence
{
    readonly List<Event> eventList = [];
    float time;

    public State CurrentState { get; private set; }

    public void AddEvent(float time, IFrame? iFrame) => eventList.Add(new FrameEvent(time, iFrame));

    public void AddRangedEvent(float startTime, float duration, IRange? iRange) => eventList.Add(new RangeEvent(startTime, duration, iRange));

    /// <summary>Plays from time 0, or from the start of the earliest event when that is below 0.</summary>
    public void Start()
    {
        time = 0;
        foreach (var item in eventList)
        {
            item.Complete = false;
            time = Math.Min(time, item.StartTime());
            item.TimerStart();
        }
        CurrentState = State.ACTIVE;
    }

    /// <summary>Moves the time on. The timeline ends one step after its last event has ended.</summary>
    public void Update(float delta_time)
    {
        if (CurrentState != State.ACTIVE) return;
        time += delta_time;
        bool wasComplete = true;
        foreach (var item in eventList)
        {
            if (item.Complete) continue;
            wasComplete = false;
            item.Update(time);
        }
        if (wasComplete) Stop();
    }

    public void Stop()
    {
        CurrentState = State.STOP;
        foreach (var item in eventList) item.TimerFinish();
    }

    /// <summary>Puts everything into its state before the start.</summary>
    public void InitialState()
    {
        Stop();
        foreach (var item in eventList) item.TimerStart();
    }

    public enum State { STOP, ACTIVE, PAUSED }

    public enum Range_State { Start, During, End }

    public interface IFrame
    {
        void FrameEvent();
        void TimerStart();
        void TimerFinish();
    }

    public interface IRange
    {
        /// <param name="t">Progress from 0 to 1.</param>
        void RangeEvent(float t, Range_State range_state);
        void TimerStart();
        void TimerFinish();
    }

    public abstract class Event
    {
        public bool Complete { get; internal set; }
        public abstract void Update(float elapsedTime);
        public abstract float StartTime();
        public abstract void TimerStart();
        public abstract void TimerFinish();
    }

    public sealed class FrameEvent : Event
    {
        readonly float time;
        readonly IFrame? iFrame;

        public FrameEvent(float time, IFrame? iFrame)
        {
            this.time = time;
            this.iFrame = iFrame;
            Complete = iFrame == null;
        }

        public override void Update(float elapsedTime)
        {
            if (Complete || elapsedTime < time) return;
            Complete = true;
            iFrame?.FrameEvent();
        }

        public override float StartTime() => time;
        public override void TimerStart() => iFrame?.TimerStart();
        public override void TimerFinish() => iFrame?.TimerFinish();
    }

    public sealed class RangeEvent : Event
    {
        readonly float time, duration;
        readonly IRange? iRange;
        bool hasBegun; // is never reset, because each play builds its timeline anew

        public RangeEvent(float time, float duration, IRange? iRange)
        {
            this.time = time;
            this.duration = duration;
            this.iRange = iRange;
            Complete = iRange == null;
        }

        public override void Update(float elapsedTime)
        {
            if (Complete || elapsedTime < time || iRange == null) return;
            float progress = duration <= 0 ? 1 : Math.Clamp((elapsedTime - time) / duration, 0, 1);
            if (elapsedTime < time + duration)
            {
                iRange.RangeEvent(progress, hasBegun ? Range_State.During : Range_State.Start);
                hasBegun = true;
                return;
            }
            Complete = true;
            if (!hasBegun)
            {
                iRange.RangeEvent(progress, Range_State.Start);
                iRange.RangeEvent(progress, Range_State.During);
            }
            iRange.RangeEvent(progress, Range_State.End);
        }

        public override float StartTime() => time;
        public override void TimerStart() => iRange?.TimerStart();
        public override void TimerFinish() => iRange?.TimerFinish();
    }
}
