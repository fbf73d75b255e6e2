namespace Lumavale.Events;

/// <summary>The leaderboard of 28 days. Each rival replays, day by day, one of the <see cref="RecordedPlayers"/>.</summary>
public sealed class SegmentedDailyRushMonthlyLeaderboardData : BaseSegmentedDailyRushLeaderboardData<MonthlyLeaderboardSegment>
{
    public RecordedPlayers? PlayerPointsData;

    public override int RepeatDays => 28;

    public override int CurrentStatisticValue => Record.CurrentMonthlyLeaderboardPoints;

    public override int CurrentLeaderboardVersion => Record.CurrentMonthlyActiveLeaderboardVersion;

    public override int PreviousLeaderboardVersion => Record.PreviousMonthlyLeaderboardVersion;

    public override float SavedAverageLevels => Record.MonthlyLeaderboardAverageLevels;

    public override int GenerateBotScore(int bot, int eventSeed, float average, float hours)
    {
        var players = (PlayerPointsData ?? throw new InvalidOperationException("Missing player data for daily rush leaderboard.")).PlayerPointsPerDay;
        var segment = GetSegment(average);
        float percentile = segment.botPercentileCurve.Evaluate((float)bot / (WeeklyLeaderboardPlayerCount - 1));
        float hundredths = MathF.Round((1 - percentile) / segment.percentileSnapping * 100);
        float fromTop = hundredths / 100 * segment.percentileSnapping;
        float best = Math.Clamp(fromTop - segment.percentileRange / 2, 0, 1);
        float worst = Math.Clamp(fromTop + segment.percentileRange / 2, 0, 1);
        double drawn = best + RandomStream.FromSeed(Seeds.Combine(bot, eventSeed)).NextDouble() * (worst - best);

        var (today, share) = DayOf(hours);
        int total = 0;
        var replayed = players[(int)MathF.Round((float)(drawn * (players.Length - 1)))];
        foreach (var (day, points) in replayed)
        {
            if (day > today || day >= RepeatDays) break;
            int tonight = ToFives(total + points);
            total = day == today ? PartWay(total, tonight, share) : tonight;
        }
        return total;
    }

    internal override void Close()
    {
        Record.PreviousMonthlyLeaderboardVersion = LastJoinedVersion;
        Record.CurrentMonthlyActiveLeaderboardVersion = NoVersion;
        Record.CurrentMonthlyLeaderboardPoints = 0;
    }
}
