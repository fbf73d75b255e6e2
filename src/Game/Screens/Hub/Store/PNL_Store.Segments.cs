using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

// The player's store segment changes with purchases, and with the days since the last one. It is kept up to date even while no store is open.
public sealed partial class PNL_Store
{
    public static StoreSegmentNames CurrentSegment => Store.StoreSegmentation;

    /// <summary>The average price of the last five purchases, in cents.</summary>
    public static float AverageSpend => (float)ServerService.User.CoreData.LastFivePurchasePrices.Where(price => price != 0).DefaultIfEmpty().Average();

    public static StoreSegmentationInfo.PricePointDetails CurrentPricePoint =>
        StoreSegmentationInfo.Instance.GetPricePointDetailsForSegment(CurrentSegment, AverageSpend);

    static StoreService Store => Service.Get<StoreService>();

    static DateTime Now => Service.Get<IServerService>().ServerTimeUTCNow;

    /// <summary>Counts from the last purchase or, if there is none, from the day when the account was made.</summary>
    public static int CalculateDaysSinceLastPurchase()
    {
        long stamp = ServerService.User.CoreData.LastPurchaseTimeStamp;
        var since = stamp != 0 ? DateTime.UnixEpoch.AddSeconds(stamp) : ServerService.Server.Authentication.LoginResultInfo?.AccountInfo?.Created ?? Now;
        return Math.Max(0, (Now - since).Days);
    }

    public static void UpdateStoreSegmentDetails(bool justPurchased)
    {
        var user = ServerService.User;
        var next = StoreSegmentationInfo.Instance.CalculateCurrentSegment(CurrentSegment, CalculateDaysSinceLastPurchase(), justPurchased);
        if (justPurchased) user.CoreData.LastPurchaseTimeStamp = (long)(Now - DateTime.UnixEpoch).TotalSeconds;
        bool changes = (int)next != user.CoreData.PlayerStoreSegment && !Store.DEBUG_IsStoreSegmentationOverriden;
        if (changes)
        {
            EngineLog.Info($"Swapping store segment from {CurrentSegment} to {next}");
            user.CoreData.PlayerStoreSegment = (int)next;
        }
        if (changes || justPurchased) user.SaveInBackground("Update Player Segment");
    }

    public static int DebugGetMinPricePointForCurrentStoreSegment() => (int)CurrentPricePoint.MinimumAveragePurchaseCost;

    /// <summary>Counts a product among the player's last purchases without buying it.</summary>
    public static void DebugSetPlayerPurchases(string productId)
    {
        if (!BuildMetadata.IsDebugBuild && !ServerService.IsDeveloper) return;
        float price = ServerService.GetCatalogItem(productId)?.VirtualCurrencyPrices.GetValueOrDefault(StoreService.RealMoney)
            ?? Assets.Load<StoreSegmentationDebugInfo>("store/debug-prices").GetDebugPriceForBack(productId);
        Store.UpdateUserDataPurchaseStats((int)price, "Update Player purchases").Forget();
    }

    static void OnPurchaseEvent() => UpdateStoreSegmentDetails(justPurchased: true);

    [AfterFirstScene]
    static void HookEvents()
    {
        ShowMore = false;
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => parameters.Offer("storeVersion", ShowMore ? "full" : "short");
        // This can't wait for a panel: an open order is delivered at the start, before any panel exists.
        EventManager.Listen<StoreService.ProductDelivered>(OnPurchaseEvent);
    }
}
