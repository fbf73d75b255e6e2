namespace Lumavale.Backend;

/// <summary>Claims the prize of a duel, and stores the event's record in the same step.</summary>
public static class VersusEventClaim
{
    public const string FunctionName = "VersusEventClaim";

    public sealed class Request() : CommonFunctionModel.Request(VersusEventClaim.FunctionName)
    {
        public RewardData? Rewards;
        public string PlrData = "";
        public string VersusEventDataKey = "";
        public int fakePlayerPoints;
    }

    public sealed class Response : CommonFunctionModel.Response;

    public interface VersusEventServerData
    {
        int VersusPoints { get; }
        bool HasStartedCompetition { get; }
        long CompetitionTimestamp { get; }
        bool EventIsActive { get; }
    }
}
