namespace Lumavale.Backend;

/// <summary>Claims what was found in the lottery, and stores the event's record in the same step.</summary>
public static class LotteryEventClaim
{
    public const string FunctionName = "LotteryEventClaim";

    public sealed class Request() : CommonFunctionModel.Request(LotteryEventClaim.FunctionName)
    {
        public RewardData? RewardData;
        public string PlrData = "";
        public string LotteryEventDataKey = "";
    }

    public sealed class Response : CommonFunctionModel.Response;

    public interface LotteryEventData
    {
        int LotteryEventTokens { get; }
        Dictionary<int, string> ClaimedTiles { get; }
        int? WordIndex { get; }
        int ClaimedLetters { get; }
        int[] ClaimedImageAmounts { get; }
        int ForceShowPromoPopupValue { get; }
    }
}
