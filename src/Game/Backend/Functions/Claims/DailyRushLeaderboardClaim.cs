namespace Lumavale.Backend;

/// <summary>Claims the prize of the weekly or the monthly contest, and stores the event's record in the same step.</summary>
public static class DailyRushLeaderboardClaim
{
    public const string FunctionName = "DailyRushLeaderboardClaim";

    public sealed class Request : AzureRequestCommon
    {
        public RewardData? Rewards;
        public string PlrData = "";
        public string DailyRushDataKey = "";
        public bool MonthlyLeaderboard;
    }

    public sealed class Response : AzureResponseCommon;
}
