namespace Lumavale.Meta;

/// <summary>How a player's store segment changes with time and purchases, and which packs each segment is shown. A lookup for a segment that lacks its record fails.</summary>
public sealed class StoreSegmentationInfo : Asset
{
    public List<StoreSegmentationType> StoreSegmentTypeDetails = [];
    public List<SegmentDetails> StoreSegmentPlayfabPackDetails = [];

    public enum SortType { None, Ascending, Descending }

    public static StoreSegmentationInfo Instance => Assets.Load<StoreSegmentationInfo>("store/segments");

    /// <summary>Time moves a segment by one step, however long it has been; a purchase moves on from there.</summary>
    public StoreSegmentNames CalculateCurrentSegment(StoreSegmentNames currentSegment, int daysSinceLastPurchase, bool hasJustPurchased)
    {
        var rule = RuleOf(currentSegment);
        if (daysSinceLastPurchase >= rule.SegmentMaxLifeTimeInDays) rule = RuleOf(rule.NextSegmentIfTimeIsReached);
        return hasJustPurchased ? rule.NextSegmentIfPurchaseIsMade : rule.SegmentName;

        StoreSegmentationType RuleOf(StoreSegmentNames segment) => StoreSegmentTypeDetails.First(each => each.SegmentName == segment);
    }

    public SegmentDetails GetSegmentDetails(StoreSegmentNames currentSegment)
    {
        if (currentSegment != StoreSegmentNames.Unset) return StoreSegmentPlayfabPackDetails.First(each => each.SegmentName == currentSegment);
        EngineLog.Info(
            "Error: Attempted to get segment details while the current segment is unset. You shouldn't be able to be unset by this point. Using New Buyers instead");
        return GetSegmentDetails(StoreSegmentNames.NewBuyers);
    }

    /// <summary>The richest price point that the player's spending reaches.</summary>
    public PricePointDetails GetPricePointDetailsForSegment(StoreSegmentNames currentSegment, float currentAverageSpend) =>
        GetSegmentDetails(currentSegment).PricePointDetails
            .OrderByDescending(point => point.MinimumAveragePurchaseCost).First(point => point.MinimumAveragePurchaseCost <= currentAverageSpend);

    /// <summary>Some player who runs out of moves is offered it.</summary>
    public bool IsOutOfMovesPack(string productId) =>
        StoreSegmentPlayfabPackDetails.Exists(segment => segment.PricePointDetails.Exists(point => point.UseOutOfMovePack && point.OutOfMovesPack.ToString() == productId));

    public sealed class StoreSegmentationType
    {
        public StoreSegmentNames SegmentName;

        /// <summary>Counted from the last purchase, or from the first login of who has made none.</summary>
        public int SegmentMaxLifeTimeInDays = int.MaxValue;

        public StoreSegmentNames NextSegmentIfTimeIsReached;
        public StoreSegmentNames NextSegmentIfPurchaseIsMade;
    }

    public sealed class SegmentDetails
    {
        public StoreSegmentNames SegmentName;

        /// <summary>The order of the bundles by price.</summary>
        public SortType Sorting;

        [Items]
        public List<PricePointDetails> PricePointDetails = [];
    }

    public sealed class PricePointDetails
    {
        /// <summary>In cents.</summary>
        public float MinimumAveragePurchaseCost;

        public List<PlayFabStorePackIds> PacksShown = [];
        public bool UseOutOfMovePack;
        public PlayFabStorePackIds OutOfMovesPack = PlayFabStorePackIds.qv_offer_1;
    }
}
