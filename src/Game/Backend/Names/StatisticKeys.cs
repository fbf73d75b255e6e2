namespace Lumavale.Backend;

/// <summary>The player's statistics.</summary>
public static class StatisticKeys
{
    public const string EndlessScore = nameof(EndlessScore);
    public const string DailyRushWeekly = nameof(DailyRushWeekly);
    public const string DailyRushAllTime = nameof(DailyRushAllTime);
    public const string AvatarCombinedData = nameof(AvatarCombinedData);
    public const string LotteryEventTokens = nameof(LotteryEventTokens);
}
