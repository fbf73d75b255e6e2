using System.Globalization;
using System.Text.Json;
using Lumavale.Backend;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

/// <summary>A product for real money. Its contents come from the catalogue, and its price from the app store. Its button buys it.</summary>
public class StoreBundle : Component
{
    /// <summary>Currency signs that the typeface lacks, and what is written instead.</summary>
    static readonly (string Symbol, string Code)[] symbolConversionDict = [("৳", "BDT"), ("₨", "PKR"), ("د.إ", "AED"), ("฿", "THB"), ("₴", "UAH")];

    Color? ownPriceColor;

    public required PriceButton Price { get; set; }
    public UILocLabelTextMesh? bundleNameLabel, bannerLabel;
    public SceneObject? banner;
    public bool showPopularBanner, showBestValueBanner, isCoinsBundle;

    /// <summary>Raised after each attempt to buy, with true when it has succeeded.</summary>
    public event Action<bool>? onBuyComplete;

    public string ProductId { get; set; } = "";

    /// <summary>True to show it before the others of its kind.</summary>
    public bool IsSpecialPriority { get; set; }

    /// <summary>Null when the catalogue doesn't have it for this player.</summary>
    public ICatalogItem? CatalogItem => ServerService.UserLoggedIn ? ServerService.GetCatalogItem(ProductId) : null;

    /// <summary>Null when the app store doesn't offer it.</summary>
    public IAPProduct? Product => Store.Manager.Products.GetProduct(ProductId);

    static StoreService Store => Service.Get<StoreService>();

    static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>The app store's price or, while that is not known, the catalogue's, which is only a guess.</summary>
    public static (string Text, bool IsGuess) PriceOf(ICatalogItem item)
    {
        if (Store.Manager.Products.GetProduct(item.ItemId)?.GetOverridableMetaData() is { Price: > 0, PriceString: { } text })
            return (symbolConversionDict.Aggregate(text, (price, sign) => price.Replace(sign.Symbol, sign.Code)), false);
        return (string.Format(CultureInfo.InvariantCulture, "${0:0.00}", item.VirtualCurrencyPrices.GetValueOrDefault(StoreService.RealMoney) / 100m), true);
    }

    /// <summary>
    /// False when the catalogue has switched it off, its time is over, or it can be bought only once and was. Call this only to show the product:
    /// some offers last for a time that begins with this call.
    /// </summary>
    public bool IsOffered()
    {
        if (CatalogItem is not { } item || item.CustomData.GetValueOrDefault("disabled")?.GetValueKind() == JsonValueKind.True) return false;
        if (Product is { } product && Store.Manager.HasProductBeenBought(product)) return false;
        return Service.Get<ServerService>().IsItemViewable(item);
    }

    /// <summary>Changes to another product.</summary>
    public void Show(string productId)
    {
        ProductId = productId;
        if (CatalogItem is not { } item) return;
        var (text, isGuess) = PriceOf(item);
        Price.SetPrice(text);
        ownPriceColor ??= Price.Amount.TextColour;
        Price.Amount.TextColour = isGuess ? Color.Parse("#FF0000") : ownPriceColor.Value;
        foreach (var visual in Object.GetAllBelow<BundleItemVisual>(includeInactive: true)) visual.Show(item);
        bundleNameLabel?.Set(StoreService.NameOf(productId));
    }

    public void SetupBanner(bool isFullView)
    {
        if (banner == null || bannerLabel == null) return;
        banner.SetActive(isFullView && (showPopularBanner || showBestValueBanner));
        bannerLabel.Set(showPopularBanner ? "Store_Popular" : "Store_BestValue");
    }

    public async Task UI_Buy()
    {
        // In the hub's store the coins fly into their counter, which must not show them before.
        bool isHubStore = Panels.ActivePanels.Contains(UIPanelIds.Store);
        using var counters = isHubStore ? PNL_Currency.HoldCounters() : null;
        int previousCash = ServerService.User.Currency.Coins;
        bool success = await Store.Buy(ProductId);
        if (!isHubStore) Panels.Hide(UIPanelIds.StorePopup); // back to what led here, even after a failure
        if (success)
        {
            EventManager.Fire(this, new PlayFabItemIAPPurchasedEvent(ProductId, BonusCurrencyClaimed: false));
            Panels.GetPanel<PNL_PurchaseComplete>(UIPanelIds.PurchaseComplete).Setup(isCoinsBundle, ProductId, previousCash, isHubStore);
            if (isHubStore) ReturnToMainMenu();
            Panels.Show(UIPanelIds.PurchaseComplete);
        }
        onBuyComplete?.Invoke(success);
        if (isHubStore && success) await Panels.WaitPanelDisabled(UIPanelIds.PurchaseComplete); // until then the counters are held
    }

    protected override void OnEnable() => Show(ProductId);

    /// <summary>Changes to the main menu, whose popups wait until <see cref="PNL_PurchaseComplete"/> is closed.</summary>
    static void ReturnToMainMenu()
    {
        FSM_HubWorld.AddToWaitQueue(Wait.Until(() => !Panels.PanelIsActive(UIPanelIds.PurchaseComplete)).AsTask());
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}
