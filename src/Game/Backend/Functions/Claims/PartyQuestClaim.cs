namespace Lumavale.Backend;

/// <summary>Claims the player's share of the party quest, and stores the event's record in the same step.</summary>
public static class PartyQuestClaim
{
    public const string FunctionName = "PartyQuestClaim";

    public sealed class Request() : CommonFunctionModel.Request(PartyQuestClaim.FunctionName)
    {
        public int rewardedCoins;
        public string PlrData = "";
        public string PartyQuestDataKey = "";
    }

    public sealed class Response : CommonFunctionModel.Response;

    public interface PartyQuestEventData
    {
        int EventPoints { get; }
        bool ClaimedReward { get; }
    }
}
