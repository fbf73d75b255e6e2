namespace Lumavale.Outside.Embedded;

/// <summary>Marks of products that an event sells: they hold nothing, the event hands it out.</summary>
public static class ItemTags
{
    public const string EndlessOfferIAPTag = "EndlessOfferIAP";
    public const string LotteryEventOfferIAPTag = "LotteryEventOfferIAP";
}
