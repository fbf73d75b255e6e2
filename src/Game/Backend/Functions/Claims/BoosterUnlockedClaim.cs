namespace Lumavale.Backend;

/// <summary>Grants, once, the boosters that come with their unlock. The id is the item's.</summary>
public static class BoosterUnlockedClaim
{
    public const string FunctionName = "BoosterUnlockedClaim";

    public sealed class Request : AzureRequestCommon
    {
        public string? BoosterID;
        public int UnlockedLevel;
        public int Quantity;
    }

    public sealed class Response : AzureResponseCommon;
}
