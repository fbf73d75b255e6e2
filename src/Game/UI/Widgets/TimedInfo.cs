namespace Lumavale.UI;

/// <summary>How long a reward lasts: either a time in minutes, or an amount of hours.</summary>
public readonly record struct TimedInfo(int? totalMins, int? amount)
{
    public static TimedInfo FromMinutes(int minutes) => new(minutes, null);

    /// <summary>Shows minutes as "90 min", or as "2 h" when they make whole hours. When both values are null, the label doesn't change.</summary>
    public void WriteTo(UILocLabelBase label, string minutesText = "Reward_Minutes", string hoursText = "Reward_Hours")
    {
        int? hours = amount ?? (totalMins % 60 == 0 ? totalMins / 60 : null);
        if (hours != null) label.Set(hoursText, [LocSubstring.Number(hours.Value)]);
        else if (totalMins is { } minutes) label.Set(minutesText, [LocSubstring.Number(minutes)]);
    }
}
