namespace Lumavale.Backend;

/// <summary>Buys lives, or unlimited ones for a while.</summary>
public static class BuyLives
{
    public const string FunctionName = "BuyLives";

    public sealed class Request : AzureRequestCommon
    {
        public int rechargeAmount;
        public bool isInfiniteLives;
        public int cost;
        public bool isAd;
    }

    public sealed class Response : AzureResponseCommon;
}
