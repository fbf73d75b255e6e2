namespace Lumavale.Events;

/// <summary>The rivals of those who play at least so many levels a day.</summary>
public class LeaderboardSegment
{
    public int averageLevelsPerDay;
    /// <summary>One for each day of a week.</summary>
    public LeaderboardSegmentDay[] days = [];
}

/// <summary>What a rival may have in all at the end of a day: one of the listed totals, or else one of the range.</summary>
public sealed class LeaderboardSegmentDay
{
    public int eventPointsMin, eventPointsMax;
    public List<int> eventPoints = [];
}

public sealed class MonthlyLeaderboardSegment : LeaderboardSegment
{
    /// <summary>From the first rival to the last: how strong the recorded player is whom each one replays. 1 is the strongest.</summary>
    public Curve botPercentileCurve = Curve.Constant(1);
    /// <summary>In hundredths.</summary>
    public float percentileSnapping = .01f;
    /// <summary>The player is drawn from a window that is so wide.</summary>
    public float percentileRange = .05f;
}
