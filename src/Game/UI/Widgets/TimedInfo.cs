namespace Lumavale.UI;

/// <summary>What a reward is worth: so many minutes, or so many pieces.</summary>
public readonly record struct TimedInfo(int? totalMins, int? amount)
{
    public static TimedInfo FromMinutes(int minutes) => new(minutes, null);

    /// <summary>"90 min", or "2 h" where the hours are whole; an amount counts hours. With neither the label stays as it is.</summary>
    public void WriteTo(UILocLabelBase label, string minutesText = "Reward_Minutes", string hoursText = "Reward_Hours")
    {
        if ((amount ?? (totalMins % 60 == 0 ? totalMins / 60 : null)) is { } hours) label.Set(hoursText, [LocSubstring.Number(hours)]);
        else if (totalMins is { } minutes) label.Set(minutesText, [LocSubstring.Number(minutes)]);
    }
}
