using System.Text;

namespace Lumavale.UI;

/// <summary>
/// Plays animations one after another. Each starts at the end of the one before, or <see cref="Event.Offset"/> seconds later:
/// <code>
/// &lt;SequenceMono&gt;
///   &lt;Event AnimationMono="#Arch"/&gt;
///   &lt;Event AnimationMono="#Lanterns" Offset="-.2"/&gt;
/// &lt;/SequenceMono&gt;
/// </code>
/// </summary>
public sealed class SequenceMono : Component
{
    TimerSequence? timerSequence;

    /// <summary>Seconds after which the callback runs at the latest; 0 for no limit.</summary>
    public float MaxTime { get; set; }

    [Items]
    public List<Event> EventList { get; set; } = [];

    public sealed class Event
    {
        /// <summary>Seconds from the end of the previous event to the start of this one. Below 0, they overlap.</summary>
        public float Offset { get; set; }
        /// <summary>Played only when there is no <see cref="AnimationMono"/>.</summary>
        public SequenceMono? SequenceMono { get; set; }
        public AnimationMono? AnimationMono { get; set; }
    }

    public float MaxDuration => EventList.Sum(e => e.Offset + (e.AnimationMono?.MaxDuration ?? 0) + (e.SequenceMono?.MaxDuration ?? 0));

    /// <summary>Plays from the start. The callback runs exactly once: at the end, when the sequence is stopped, or after <see cref="MaxTime"/>.</summary>
    public void PlaySequence(Action? sequenceFinished = null)
    {
        bool exited = false;
        timerSequence?.Stop();
        timerSequence = MakeTimeline();
        timerSequence.AddEvent(0, new FinishedEvent(Exit)); // does nothing at 0, and calls Exit at the end
        timerSequence.Start();
        if (MaxTime != 0) ExitEarly().Forget(Name);

        async ValueTask ExitEarly()
        {
            await Wait.Seconds(MaxTime);
            Exit();
        }

        void Exit()
        {
            if (exited) return;
            exited = true;
            sequenceFinished?.Invoke();
        }
    }

    public Task PlaySequenceAsync()
    {
        var source = new TaskCompletionSource();
        PlaySequence(source.SetResult);
        return source.Task;
    }

    /// <summary>Puts everything into its state before the start.</summary>
    public void SetupSequence() => timerSequence?.InitialState();

    /// <summary>Puts everything into its state after the end, at once.</summary>
    public void FinishSequence() => timerSequence?.Stop();

    protected override void OnCreate()
    {
        timerSequence = MakeTimeline();
        timerSequence.InitialState();
    }

    protected override void OnUpdate() => timerSequence?.Update(Time.Delta);

    // ---- Laying out ----

    TimerSequence MakeTimeline()
    {
        var timeline = new TimerSequence();
        AddSequenceMonoToTimerSequence(timeline, this, 0);
        return timeline;
    }

    /// <returns>The time at which it ends.</returns>
    public static float AddSequenceMonoToTimerSequence(TimerSequence timerSequence, SequenceMono sequenceMono, float start_time) =>
        Add(timerSequence, sequenceMono, start_time, []);

    static float Add(TimerSequence timeline, SequenceMono sequence, float time, List<SequenceMono> path)
    {
        // A sequence that contains itself would never end.
        if (path.Contains(sequence))
        {
            EngineLog.Error($"{sequence} contains itself; it is left out there");
            return time;
        }
        path.Add(sequence);
        foreach (var item in sequence.EventList)
        {
            if (item.AnimationMono.Exists()) time = AddAnimationMonoToTimerSequence(timeline, item.AnimationMono, time + item.Offset);
            else if (item.SequenceMono.Exists()) time = Add(timeline, item.SequenceMono, time + item.Offset, path);
        }
        path.Remove(sequence);
        return time;
    }

    /// <inheritdoc cref="AddSequenceMonoToTimerSequence"/>
    public static float AddAnimationMonoToTimerSequence(TimerSequence timerSequence, AnimationMono animationMono, float start_time)
    {
        foreach (var property in animationMono.AnimationPropertyList) property.AddToTimerSequence(timerSequence, start_time, animationMono.Object);
        return start_time + animationMono.MaxDuration;
    }

    /// <summary>Writes the tree of a sequence to the log; true when a sequence is found inside itself.</summary>
    public static bool CheckForCyclesInSequenceMono(SequenceMono sequenceMono)
    {
        var report = new StringBuilder();
        bool found = Report(sequenceMono, 0, []);
        EngineLog.Info(report.ToString());
        return found;

        bool Report(SequenceMono sequence, int depth, HashSet<SequenceMono> path)
        {
            string indent = new(' ', depth * 5);
            if (!path.Add(sequence))
            {
                report.AppendLine($"{indent}{sequence.Name}     ERROR Sequence exists as Parent! ");
                return true;
            }
            report.AppendLine(indent + sequence.Name);
            bool found = false;
            foreach (var item in sequence.EventList)
            {
                if (item.AnimationMono.Exists()) report.AppendLine($"{indent}     {item.AnimationMono.Name}");
                if (item.SequenceMono.Exists()) found |= Report(item.SequenceMono, depth + 1, path);
            }
            path.Remove(sequence);
            return found;
        }
    }

    sealed class FinishedEvent(Action finished) : TimerSequence.IFrame
    {
        public void FrameEvent() { }
        public void TimerStart() { }
        public void TimerFinish() => finished();
    }
}
