using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.AppStore;
using Lumavale.Outside.Embedded;

namespace Lumavale.Services;

/// <summary>
/// Sells the catalogue's bundles for real money. What a bundle holds is granted by the backend: after a purchase the game only reads the
/// inventory again, reports the transaction and remembers the price.
/// </summary>
[DependsOn(typeof(ServerService), typeof(CatalogFilterService))]
public sealed class StoreService : Component, IServiceAsync
{
    public const string RealMoney = "RM";

    const string BundleClass = "store_bundle";
    const int NoOverride = -1;

    /// <summary>Longest time for which the game's start waits for the store, which then opens while the game runs.</summary>
    const float SecondsToOpen = 3;

    int overrideStoreSegmentation = NoOverride;
    AsyncResult<bool>? opening;

    public delegate StoreTransactionDetails StoreTransactionDelegate(StoreTransactionDetails details);

    /// <summary>Lets a feature change how its purchase is reported. What the last listener returns counts.</summary>
    public event StoreTransactionDelegate? OnStoreTransaction;

    public required StoreManager Manager { get; set; }

    public bool StoreAvailable => Manager.IsStoreReady;

    public StoreSegmentNames StoreSegmentation =>
        (StoreSegmentNames)(DEBUG_IsStoreSegmentationOverriden ? overrideStoreSegmentation : ServerService.User.CoreData.PlayerStoreSegment);

    public bool DEBUG_IsStoreSegmentationOverriden => overrideStoreSegmentation != NoOverride;

    public string EssentialsLoadingMessage => "Loading Store";

    public string FinalLoadingMessage => "Store Loaded";

    /// <summary>The name of a product that players see.</summary>
    public static LocID NameOf(string productId) => "Product_" + productId;

    /// <param name="segment">-1 for the player's own segment.</param>
    public void DEBUG_SetOverrideStoreSegmentation(int segment) => overrideStoreSegmentation = segment;

    public async Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        var recorder = new StartupStepRecorder("Service Initialization Essentials", nameof(StoreService));
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) =>
        {
            if (ServerService.UserLoggedIn) parameters["storeSegment"] = StoreSegmentation.ToString();
        };
        Manager.OnPurchaseCompleted += OnPurchaseCompleted;
        await OpenShop().EndsWithin(SecondsToOpen);
        recorder.SendComplete();
    }

    public Task InitFinal() => Task.CompletedTask;

    /// <summary>
    /// True once the product is paid and the player has it. A store that was shut at the start is opened first. Throws for a product that the
    /// store doesn't offer.
    /// </summary>
    public async Task<bool> PurchaseItem(string productId)
    {
        await OpenShop();
        var product = Manager.Products.GetProduct(productId) ?? throw new InvalidOperationException("Failed to find product with ID " + productId);
        var buying = Manager.BuyProductAsync(product);
        try { await buying.Task; }
        catch (Exception) when (buying.HadError) { return false; }
        await ReadInventory();
        return true;
    }

    /// <summary>Runs <see cref="PurchaseItem"/> behind the blocker, for a button. The player is told when the purchase fails or is delayed.</summary>
    public async Task<bool> Buy(string productId)
    {
        var purchase = PurchaseItem(productId);
        bool isBought = false;
        try
        {
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, purchase);
            isBought = await purchase;
            return isBought;
        }
        finally
        {
            if (!isBought) UIPanel.UIPanelService.Show(UIPanelIds.PurchaseCanceled);
        }
    }

    public IEnumerable<IAPProduct> FetchIAPProductsFromPlayFabCatalog()
    {
        var builder = new StoreProductBuilder([]);
        EventManager.Fire(this, builder);
        // This includes bundles that are hidden now: the catalogue may show them later, and an order for one may still be open.
        foreach (var item in Service.Get<CatalogFilterService>().OriginalCatalog.Where(item => item.ItemClass == BundleClass))
        {
            // A feature's own product gets the catalogue's id, too, and no rewards: the backend grants them.
            var product = builder.CustomProducts.GetValueOrDefault(item.ItemId) ?? new IAPProduct();
            product.GeneralProductId = item.ItemId;
            product.Rewards = [];
            product.SetProductIdForPlatform(Platform.Current, item.ItemId);
            product.ProductType = item.Consumable || item.ItemTags.Contains(ItemTags.EndlessOfferIAPTag) ? ProductType.Consumable : ProductType.NonConsumable;
            yield return product;
        }
    }

    /// <param name="purchasePrice">In cents. It replaces the oldest of the last five prices.</param>
    public Task UpdateUserDataPurchaseStats(int purchasePrice, string saveReason = "Update Player Last Purchase time stamp")
    {
        var user = ServerService.User;
        user.CoreData.LastFivePurchasePrices = [.. user.CoreData.LastFivePurchasePrices.Skip(1), purchasePrice];
        return AsyncCall.TrySaveProgress(() => user.SaveCoreDataAsync(saveReason), AsyncCall.LoadingScreenType.None);
    }

    async Task OnPurchaseCompleted(IAPProduct product, StoreOrder order, bool isRequested)
    {
        EventManager.Fire(this, new ProductDelivered(product.GeneralProductId, isRequested));
        SendTransactionEvents(product, order);
        if (!isRequested)
        {
            // The answer to a call that is under way may hold the balance from before the delivery.
            await PlayFabServerAdapter.WaitForPlayFabLock();
            await ReadInventory();
            // A timed event may have been waiting for the product.
            EventManager.Fire(this, new CascadeCanRefreshEvent(FTUESectionId: "", FTUESectionIndex: 0));
        }
        await UpdateUserDataPurchaseStats((int)ServerService.GetCatalogItemForce(product.GeneralProductId).VirtualCurrencyPrices[RealMoney]);
    }

    /// <summary>Completes also when the store can't be opened.</summary>
    async Task OpenShop()
    {
        if (StoreAvailable) return;
        if (opening is not { Completed: false })
            opening = Manager.SetupShopAsync(new ProductCatalogue { Products = [.. FetchIAPProductsFromPlayFabCatalog()] });
        await Wait.Until(() => opening.Completed);
    }

    static async Task ReadInventory()
    {
        var reading = await AsyncCall.TrySaveProgress(
            () => ServerService.User.FetchInventory(freshFetch: true), AsyncCall.LoadingScreenType.None, rethrowException: false);
        if (!reading.Successful) ServerService.User.FetchInventoryOnError();
    }

    void SendTransactionEvents(IAPProduct product, StoreOrder order)
    {
        if (order.OrderId == "") EngineLog.Warning("Null transaction ID!");
        else EngineLog.Info($"Recording order with transaction ID: '{order.OrderId}'");
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;

        bool isForMoves = FSM_Match3.InMatch3 && FSM_Match3.FSM.IsInState(Match3States.OutOfMoves)
            && !UIPanel.UIPanelService.ActivePanels.Contains(UIPanelIds.StorePopup);
        var details = new StoreTransactionDetails(
            analytics.ProductFromItemId(product.GeneralProductId, "bundle"),
            product.MetaData.Title ?? product.GeneralProductId,
            isForMoves ? "store_extramoves" : "store");
        details = OnStoreTransaction?.Invoke(details) ?? details;
        var shown = product.GetOverridableMetaData();
        var spent = analytics.ProductFromRealMoney((int)(shown.Price * 100f), shown.CurrencyCode ?? "USD");
        analytics.RecordTransaction(details.Source, details.ProductName, isSink: false, TransactionKind.PURCHASE, details.GainProduct, spent, order.OrderId);
    }

    /// <summary>Fired while the products are built. A feature that wants to apply a product itself adds its own object here.</summary>
    public readonly record struct StoreProductBuilder(Dictionary<string, IAPProduct> CustomProducts)
    {
        public void AddCustomProduct(string productID, IAPProduct productHandler) => CustomProducts[productID] = productHandler;
    }

    /// <param name="IsRequested">True when a buyer is waiting for it.</param>
    public readonly record struct ProductDelivered(string ProductId, bool IsRequested);

    /// <param name="Source">Where the purchase was made.</param>
    public readonly record struct StoreTransactionDetails(AnalyticsProduct GainProduct, string ProductName, string Source);
}
