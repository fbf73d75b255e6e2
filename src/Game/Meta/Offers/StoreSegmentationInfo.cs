namespace Lumavale.Meta;

/// <summary>
/// How a player's store segment changes with time and purchases, and which packs each segment is shown. A lookup throws for a segment that lacks its
/// record.
/// </summary>
public sealed class StoreSegmentationInfo : Asset
{
    public List<StoreSegmentationType> StoreSegmentTypeDetails = [];
    public List<SegmentDetails> StoreSegmentPlayfabPackDetails = [];

    public enum SortType { None, Ascending, Descending }

    public static StoreSegmentationInfo Instance => Assets.Load<StoreSegmentationInfo>("store/segments");

    /// <summary>
    /// The segment to which the player belongs now. Time moves the player on by one segment, however long it has been; a purchase then moves them on
    /// from there.
    /// </summary>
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
        EngineLog.Info("Error: Attempted to get segment details while the current segment is unset. "
            + "You shouldn't be able to be unset by this point. Using New Buyers instead");
        return GetSegmentDetails(StoreSegmentNames.NewBuyers);
    }

    /// <summary>The highest price point that the player's average spending reaches.</summary>
    public PricePointDetails GetPricePointDetailsForSegment(StoreSegmentNames currentSegment, float currentAverageSpend) =>
        GetSegmentDetails(currentSegment).PricePointDetails
            .OrderByDescending(point => point.MinimumAveragePurchaseCost).First(point => point.MinimumAveragePurchaseCost <= currentAverageSpend);

    /// <summary>True when players in some segment are offered this pack when they run out of moves.</summary>
    public bool IsOutOfMovesPack(string productId) =>
        StoreSegmentPlayfabPackDetails.Exists(
            segment => segment.PricePointDetails.Exists(point => point.UseOutOfMovePack && point.OutOfMovesPack.ToString() == productId));

    public sealed class StoreSegmentationType
    {
        public StoreSegmentNames SegmentName;

        /// <summary>Days in this segment, counted from the last purchase or, if there is none, from the day when the account was made.</summary>
        public int SegmentMaxLifeTimeInDays = int.MaxValue;

        public StoreSegmentNames NextSegmentIfTimeIsReached;
        public StoreSegmentNames NextSegmentIfPurchaseIsMade;
    }

    public sealed class SegmentDetails
    {
        public StoreSegmentNames SegmentName;

        /// <summary>The order of the bundles by price. With None they keep the order of the store's panel.</summary>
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
