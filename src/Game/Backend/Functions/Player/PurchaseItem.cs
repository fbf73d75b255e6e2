namespace Lumavale.Backend;

/// <summary>Buys an item of the catalogue for a currency of the game.</summary>
public static class PurchaseItem
{
    public const string FunctionName = "PurchaseItem";

    public sealed class Request : AzureRequestCommon
    {
        public string? ItemId;
        public string? VirtualCurrency;
        public int Price;
    }

    public sealed class Response : AzureResponseCommon;
}
