using Lumavale.Backend;

namespace Lumavale.Meta;

/// <summary>How a player's store segment changes with time and purchases, and which packs each segment is shown.</summary>
public sealed class StoreSegmentationInfo : Asset
{
    public List<StoreSegmentationType> StoreSegmentTypeDetails = [];
    public List<SegmentDetails> StoreSegmentPlayfabPackDetails = [];

    public enum SortType { None, Ascending, Descending }

    public static StoreSegmentationInfo Instance => Assets.LoadOrDefault<StoreSegmentationInfo>("store/segments");

    /// <summary>Where nothing says what to show.</summary>
    static readonly SegmentDetails everything = new() { PricePointDetails = [new() { PacksShown = [.. Enum.GetValues<PlayFabStorePackIds>().Where(pack => pack >= PlayFabStorePackIds.qv_bundle_1)] }] };

    IEnumerable<SegmentDetails> WithPacks => StoreSegmentPlayfabPackDetails.Where(details => details.PricePointDetails.Count > 0);

    /// <summary>Time moves a segment by one step, however long it has been; a purchase moves on from there.</summary>
    public StoreSegmentNames CalculateCurrentSegment(StoreSegmentNames currentSegment, int daysSinceLastPurchase, bool hasJustPurchased)
    {
        var rule = RuleOf(currentSegment);
        if (daysSinceLastPurchase >= rule.SegmentMaxLifeTimeInDays) rule = RuleOf(rule.NextSegmentIfTimeIsReached);
        return hasJustPurchased ? rule.NextSegmentIfPurchaseIsMade : rule.SegmentName;

        // Players whose segment got lost stay in it.
        StoreSegmentationType RuleOf(StoreSegmentNames segment) =>
            StoreSegmentTypeDetails.Find(each => each.SegmentName == segment) ?? new() { SegmentName = segment, NextSegmentIfTimeIsReached = segment, NextSegmentIfPurchaseIsMade = segment };
    }

    /// <summary>Players whose segment got lost see what others do.</summary>
    public SegmentDetails GetSegmentDetails(StoreSegmentNames currentSegment)
    {
        if (currentSegment != StoreSegmentNames.Unset) return WithPacks.FirstOrDefault(each => each.SegmentName == currentSegment) ?? WithPacks.FirstOrDefault() ?? everything;
        EngineLog.Info(
            "Error: Attempted to get segment details while the current segment is unset. You shouldn't be able to be unset by this point. Using New Buyers instead");
        return GetSegmentDetails(StoreSegmentNames.NewBuyers);
    }

    /// <summary>The richest price point that the player's spending reaches, or else the poorest.</summary>
    public PricePointDetails GetPricePointDetailsForSegment(StoreSegmentNames currentSegment, float currentAverageSpend)
    {
        var points = GetSegmentDetails(currentSegment).PricePointDetails;
        return points.Where(point => point.MinimumAveragePurchaseCost <= currentAverageSpend).MaxBy(point => point.MinimumAveragePurchaseCost)
            ?? points.MinBy(point => point.MinimumAveragePurchaseCost)!;
    }

    /// <summary>Some player who runs out of moves is offered it.</summary>
    public bool IsOutOfMovesPack(string productId) =>
        StoreSegmentPlayfabPackDetails.Exists(segment => segment.PricePointDetails.Exists(point => point.UseOutOfMovePack && point.OutOfMovesPack.ToString() == productId));

    protected override void OnLoaded()
    {
        foreach (var pack in StoreSegmentPlayfabPackDetails.SelectMany(details => details.PricePointDetails).SelectMany(point => point.PacksShown).Distinct())
        {
            try { CatalogueNames.Parse($"{pack}"); }
            catch (FormatException mistake) { Assets.Report(this, $"PacksShown: {mistake.Message}"); }
            catch (ContentException slip) { Assets.Report(slip); } // why the catalogue lacks it
        }
        foreach (var missing in Enum.GetValues<StoreSegmentNames>().Except(StoreSegmentTypeDetails.Select(rule => rule.SegmentName)))
            Assets.Report(this, $"{nameof(StoreSegmentTypeDetails)}: There is no {missing}");
        foreach (var missing in Enum.GetValues<StoreSegmentNames>().Except([StoreSegmentNames.Unset, .. WithPacks.Select(details => details.SegmentName)]))
            Assets.Report(this, $"{nameof(StoreSegmentPlayfabPackDetails)}: There is no {missing} with packs");
    }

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
