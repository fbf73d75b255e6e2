namespace Lumavale.Backend;

/// <summary>Claims the prize of a race, and stores the event's record in the same step.</summary>
public static class RaceEventClaim
{
    public const string FunctionName = "RaceEventClaim";

    public sealed class Request() : CommonFunctionModel.Request(RaceEventClaim.FunctionName)
    {
        public RewardData? Rewards;
        public string PlrData = "";
        public string RaceEventDataKey = "";
        public int requiredPoints;
    }

    public sealed class Response : CommonFunctionModel.Response;

    public interface RaceEventServerData
    {
        int RacePoints { get; }
    }
}
