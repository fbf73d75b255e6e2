using Lumavale.Backend;

namespace Lumavale.UI;

/// <summary>
/// Counts down to a moment on the server's clock, and then runs <see cref="onTimerComplete"/> once. The text only changes when the seconds do.
/// </summary>
public sealed class TimerDisplay : Component
{
    static readonly LocID oneDay = "Countdown_OneDay", manyDays = "Countdown_Days", hours = "Countdown_Clock";

    public required UILocLabelTextMesh label;

    TimeSpan lastTimeSpan = TimeSpan.MinValue;
    DateTime endTime = DateTime.MinValue;
    bool hasCompleted;

    public EventList onTimerComplete { get; set; } = new();

    static DateTime Now => Service.Get<IServerService>().ServerTimeUTCNow;

    /// <summary>Counts down to a moment (UTC). The text then shows zero for a second, before <see cref="onTimerComplete"/> runs.</summary>
    /// <param name="resetCompleted">True to run <see cref="onTimerComplete"/> again even if the moment has passed already.</param>
    public void SetEndTime(DateTime endTime, bool resetCompleted = false)
    {
        if (resetCompleted) hasCompleted = false;
        lastTimeSpan = TimeSpan.MinValue;
        this.endTime = endTime.AddSeconds(1);
        Update(allowTimerComplete: false);
    }

    /// <summary>Counts down from now. The tenth of a second makes up for what has passed since the duration was measured.</summary>
    public void SetDuration(TimeSpan duration) => SetEndTime(Now.AddSeconds(.1) + duration, resetCompleted: duration != TimeSpan.Zero);

    /// <summary>Ends the countdown, and shows this text instead.</summary>
    public void SetTextDirectly(string text)
    {
        endTime = DateTime.MinValue;
        label.SetTextDirectly(text);
    }

    /// <inheritdoc cref="SetTextDirectly(string)"/>
    public void SetTextDirectly(LocID textId)
    {
        endTime = DateTime.MinValue;
        label.Set(textId);
    }

    protected override void OnUpdate() => Update(allowTimerComplete: true);

    void Update(bool allowTimerComplete)
    {
        if (endTime == DateTime.MinValue) return;
        var remaining = endTime - Now;
        bool isOver = remaining <= TimeSpan.Zero;
        if (isOver && !hasCompleted)
        {
            if (!allowTimerComplete) return;
            hasCompleted = true;
            onTimerComplete.Invoke();
            return;
        }
        hasCompleted = isOver;
        var shown = TimeSpan.FromSeconds(Math.Max(0, (long)remaining.TotalSeconds));
        if (shown == lastTimeSpan) return;
        lastTimeSpan = shown;
        if (lastTimeSpan.Days > 0) label.Set(lastTimeSpan.Days == 1 ? oneDay : manyDays, [lastTimeSpan.Days.ToString()]);
        else label.Set(hours, [lastTimeSpan.ToString("c")]);
    }
}
