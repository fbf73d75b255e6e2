namespace Lumavale.Events;

/// <summary>A leaderboard whose rivals are about as busy as the player.</summary>
public abstract class BaseSegmentedDailyRushLeaderboardData<SegmentData> : BaseDailyRushLeaderboardData where SegmentData : LeaderboardSegment
{
    /// <summary>From the least busy players up; the first begins at 0.</summary>
    public SegmentData[] WeeklyLeaderboardSegments = [];
    /// <summary>For a player of whom nothing is known yet.</summary>
    public float DefaultAverageLevels = 10;

    public SegmentData GetSegment(float average)
    {
        float levels = average <= .001f ? DefaultAverageLevels : average;
        if (Array.FindLast(WeeklyLeaderboardSegments, segment => segment.averageLevelsPerDay <= levels) is { } found) return found;
        EngineLog.Error($"Failed to find segment for {levels}");
        return WeeklyLeaderboardSegments[0];
    }

    /// <summary>The day that is under way, from 0, and how much of it has passed. Its last moment still belongs to a day.</summary>
    protected static (int Today, float Share) DayOf(float hours)
    {
        int today = Math.Max(0, (int)MathF.Ceiling(hours / 24) - 1);
        return (today, Math.Clamp((hours - today * 24) / 24, 0, 1));
    }

    /// <summary>Goals are worth multiples of five, so no rival has another score.</summary>
    protected static int ToFives(float points) => 5 * (int)MathF.Round(points / 5);

    /// <summary>On the way from yesterday's total to tonight's.</summary>
    protected static int PartWay(int yesterday, int tonight, float share) => Math.Max(ToFives(yesterday + share * (tonight - yesterday)), yesterday);
}
