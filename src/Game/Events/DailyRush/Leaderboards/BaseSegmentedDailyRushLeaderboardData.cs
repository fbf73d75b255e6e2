namespace Lumavale.Events;

/// <summary>A leaderboard whose rivals are about as busy as the player.</summary>
public abstract class BaseSegmentedDailyRushLeaderboardData<SegmentData> : BaseDailyRushLeaderboardData where SegmentData : LeaderboardSegment
{
    /// <summary>Ordered from the least busy players up; the first begins at 0 levels a day.</summary>
    public SegmentData[] WeeklyLeaderboardSegments = [];
    /// <summary>Levels a day that are assumed for a player of whom nothing is known yet.</summary>
    public float DefaultAverageLevels = 10;

    public SegmentData GetSegment(float average)
    {
        float levels = average <= .001f ? DefaultAverageLevels : average;
        if (Array.FindLast(WeeklyLeaderboardSegments, segment => segment.averageLevelsPerDay <= levels) is { } found) return found;
        EngineLog.Error($"Failed to find segment for {levels}");
        return WeeklyLeaderboardSegments[0];
    }

    /// <summary>The present day, from 0, and the share of it that has passed. Midnight still belongs to the day that ends.</summary>
    protected static (int Today, float Share) DayOf(float hours)
    {
        int today = Math.Max(0, (int)MathF.Ceiling(hours / 24) - 1);
        return (today, Math.Clamp((hours - today * 24) / 24, 0, 1));
    }

    /// <summary>Rounds to a multiple of five, because all goals are worth such multiples.</summary>
    protected static int ToFives(float points) => 5 * (int)MathF.Round(points / 5);

    /// <summary>The total after a share of the day, between yesterday's and tonight's.</summary>
    protected static int PartWay(int yesterday, int tonight, float share) => Math.Max(ToFives(yesterday + share * (tonight - yesterday)), yesterday);
}
