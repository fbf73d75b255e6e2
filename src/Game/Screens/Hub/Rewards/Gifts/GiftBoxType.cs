namespace Lumavale.Screens.Hub;

/// <summary>What a gift is for. It decides which animation opens the box, and where the hub goes after the claim.</summary>
public enum GiftBoxType
{
    Wedding, ShortGoals, Cascade, DailyRush, DailyRushLeaderboard, DailyRushMonthlyLeaderboard, LotteryEvent, RaceEvent, Survey, Versus,
}
