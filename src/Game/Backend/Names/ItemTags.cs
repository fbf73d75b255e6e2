namespace Lumavale.Backend;

/// <summary>Tags of catalogue items.</summary>
public static class ItemTags
{
    public const string EndlessOfferIAPTag = "EndlessOfferIAP";
    public const string LotteryEventOfferIAPTag = "LotteryEventOfferIAP";
}
