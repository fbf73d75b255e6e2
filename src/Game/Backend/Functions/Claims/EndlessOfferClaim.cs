namespace Lumavale.Backend;

/// <summary>Claims a stage of the endless offer, and stores the event's record in the same step. A paid stage names the bundle that was bought.</summary>
public static class EndlessOfferClaim
{
    public const string FunctionName = "EndlessOfferClaim";

    public sealed class Request() : CommonFunctionModel.Request(EndlessOfferClaim.FunctionName)
    {
        public int ClaimStage;
        public RewardData? RewardData;
        public string PlrData = "";
        public string EndlessOfferDataKey = "";
        public string? IAPItemInstanceID;
    }

    public sealed class Response : CommonFunctionModel.Response;

    public interface EndlessOfferEventData
    {
        int CurrentStage { get; }
    }
}
