namespace Lumavale.Events;

/// <summary>The weekly leaderboard. Its best and its worst rival draw each day's total from a table; the others lie between the two.</summary>
public sealed class SegmentedDailyRushLeaderboardData : BaseSegmentedDailyRushLeaderboardData<LeaderboardSegment>
{
    /// <summary>Turns a random number from 0 to 1 into a place in the day's range, for the best rival and for the worst.</summary>
    public Curve fastPlayerProbability = Curve.Linear(0, 0, 1, 1), slowPlayerProbability = Curve.Linear(0, 0, 1, 1);
    /// <summary>Score of the rivals between the best (0) and the worst (1).</summary>
    public Curve botInterpolationCurve = Curve.Linear(0, 0, 1, 1);

    public override int RepeatDays => 7;

    public override int CurrentStatisticValue => Record.CurrentLeaderboardPoints;

    public override int CurrentLeaderboardVersion => Record.CurrentActiveLeaderboardVersion;

    public override int PreviousLeaderboardVersion => Record.PreviousLeaderboardVersion;

    public override float SavedAverageLevels => Record.LeaderboardAverageLevels;

    public override int GenerateBotScore(int bot, int eventSeed, float average, float hours)
    {
        int last = WeeklyLeaderboardPlayerCount - 2;
        if (bot != 0 && bot != last)
        {
            int top = GenerateBotScore(0, eventSeed, average, hours);
            int bottom = GenerateBotScore(last, eventSeed, average, hours);
            return ToFives(Between(top, bottom, botInterpolationCurve.Evaluate((float)bot / last)));
        }

        var dice = RandomStream.FromSeed(Seeds.Combine(bot, eventSeed));
        var luck = bot == 0 ? fastPlayerProbability : slowPlayerProbability;
        var (today, share) = DayOf(hours);
        var days = GetSegment(average).days;
        int total = 0;
        for (int day = 0; day <= today && day < RepeatDays; day++)
            total = AfterDay(days[day], total, luck.Evaluate(dice.NextFloat()), day == today ? share : null);
        return total;
    }

    internal override void Close()
    {
        Record.PreviousLeaderboardVersion = LastJoinedVersion;
        Record.CurrentActiveLeaderboardVersion = NoVersion;
        Record.CurrentLeaderboardPoints = 0;
    }

    /// <param name="share">The share of the day that has passed; null when the day is over.</param>
    static int AfterDay(LeaderboardSegmentDay day, int before, float luck, float? share)
    {
        if (day.eventPoints is not { Count: > 0 } allowed)
        {
            int total = Math.Max(ToFives(Between(Math.Max(day.eventPointsMin, before), day.eventPointsMax, luck)), before);
            return share is { } passed ? PartWay(before, total, passed) : total;
        }
        int least = Math.Max(allowed.Min(), before);
        int tonight = Nearest(allowed.Where(points => points >= least), Between(least, allowed.Max(), luck));
        return share is { } part ? Nearest(allowed, Between(before, tonight, part)) : tonight;
    }

    static int Nearest(IEnumerable<int> totals, float target) => totals.MinBy(points => Math.Abs(target - points));

    static float Between(float from, float to, float share) => from + (to - from) * Math.Clamp(share, 0, 1);
}
