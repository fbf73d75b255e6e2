namespace Lumavale.Events;

/// <summary>The rivals of players with at least <see cref="averageLevelsPerDay"/>.</summary>
public class LeaderboardSegment
{
    public int averageLevelsPerDay;
    /// <summary>One for each day of a week.</summary>
    public LeaderboardSegmentDay[] days = [];
}

/// <summary>The totals that a rival may have at the end of a day: those listed in <see cref="eventPoints"/>; if that is empty, all in the range.</summary>
public sealed class LeaderboardSegmentDay
{
    public int eventPointsMin, eventPointsMax;
    public List<int> eventPoints = [];
}

public sealed class MonthlyLeaderboardSegment : LeaderboardSegment
{
    /// <summary>Strength of the recorded player whom a rival replays, from the first rival (0) to the last (1). 1 is the strongest.</summary>
    public Curve botPercentileCurve = Curve.Constant(1);
    /// <summary>The strength is rounded to a hundredth of this.</summary>
    public float percentileSnapping = .01f;
    /// <summary>Width of the window around the curve from which the replayed player is drawn.</summary>
    public float percentileRange = .05f;
}
