namespace Lumavale.UI;

/// <summary>What a reward is worth: so many minutes, or so many pieces.</summary>
public readonly record struct TimedInfo(int? totalMins, int? amount)
{
    public static TimedInfo FromMinutes(int minutes) => new(minutes, null);
}
