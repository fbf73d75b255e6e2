namespace Lumavale.Backend;

/// <summary>Claims the tiers of a cascade event, and stores its record in the same step.</summary>
public static class CascadeClaim
{
    public const string FunctionName = "CascadeClaim";

    public sealed class Request : AzureRequestCommon
    {
        public RewardData? Rewards;
        public int UnlockedTier;
        public string PlrData = "";
        public string CascadeDataKey = "";
    }

    public sealed class Response : AzureResponseCommon;

    public class CascadeEventData
    {
        public int CascadeTarget;
        public int EventPoints;
        public int ClaimedTiers;
    }
}
