using Lumavale.Outside.AppStore;

namespace Lumavale.Services;

/// <summary>
/// Sells the products of a catalogue through the app store, one thing at a time. An order is confirmed only once its product has been applied;
/// until then that is tried again, and the app store delivers it at each start. Nothing is thrown: a refusal is logged and comes back as a failed result.
/// </summary>
public sealed class StoreManager : ComponentSingleton<StoreManager>
{
    const string Who = nameof(StoreManager);
    const float SecondsBetweenAttempts = 10;

    IIAPStore? storeInterface;

    public bool setupStoreOnInit = true;
    public ProductCatalogue? defaultCatalogue;

    public event Action<string>? OnError;
    public event Action<bool>? OnStoreInitialised, OnProcessingStateChange;
    public event Action<IAPProduct>? OnPurchaseSuccessful;

    /// <summary>Not raised when the store refuses a buyer: then the result of <see cref="BuyProductAsync"/> fails.</summary>
    public event Action<IAPProduct?, string>? OnPurchaseFailed;

    /// <summary>Raised once for each order, after it was applied. Each handler is awaited. The flag is true when a buyer is waiting for the product.</summary>
    public event Func<IAPProduct, StoreOrder, bool, Task>? OnPurchaseCompleted;

    /// <summary>Asks whether a product that the app store promotes may be opened. Any handler may refuse.</summary>
    public event Func<IAPProduct, AsyncResult<bool>>? OnPromotionalProductOpened;

    public StoreManager()
    {
        OnError += _ => events.onError.Invoke();
        OnStoreInitialised += _ => events.onStoreInitialised.Invoke();
        OnPurchaseSuccessful += _ => events.onPurchaseSuccessful.Invoke();
        OnPurchaseFailed += (_, _) => events.onPurchaseFailed.Invoke();
        OnProcessingStateChange += _ => events.onProcessingStateChange.Invoke();
    }

    /// <summary>Calls that an author has bound to the events. They run before the listeners that code adds.</summary>
    public StoreManagerEvents events = new();

    public ProductCatalogue? ActiveCatalogue { get; private set; }

    [NotAuthored]
    public IPurchaseRegister PurchaseRegister { get; set => field = value ?? new PreferencesPurchaseRegister(); } = new PreferencesPurchaseRegister();

    public InitialisationState StoreState => storeInterface?.State ?? InitialisationState.NotInitialized;

    public bool IsStoreReady => StoreState == InitialisationState.Initialized;

    public StoreProducts Products => storeInterface?.Products ?? StoreProducts.Empty;

    public bool CanRestorePurchases => IsStoreReady && storeInterface!.CanRestorePurchases;

    public bool IsProcessingAction
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            OnProcessingStateChange?.Invoke(value);
        }
    }

    public override bool Initialise()
    {
        if (!base.Initialise()) return false;
        if (setupStoreOnInit) SetupShopAsync();
        return true;
    }

    public override void Shutdown()
    {
        base.Shutdown();
        DropStore();
    }

    public AsyncResult<bool> SetupShopAsync() => SetupShopAsync(defaultCatalogue);

    public AsyncResult<bool> SetupShopAsync(ProductCatalogue? catalogue)
    {
        if (storeInterface != null || catalogue == null)
        {
            string error = storeInterface == null
                ? $"{Who} can't be setup with a null product catalogue"
                : $"{Who} unable to setup shop with the catalogue {catalogue} as the store is already setup with {ActiveCatalogue}";
            EngineLog.Error(error);
            return AsyncResult<bool>.CreateAlreadyFailed(error);
        }
        var store = new EnginePurchasingStore(LocalAppStore.Current);
        storeInterface = store;
        ActiveCatalogue = catalogue;
        IsProcessingAction = true;
        store.OnError += StoreErrorCallback;
        store.OnNonRequestedPurchase += (product, order) => ApplyUnrequested(product, order).Forget("A purchase that has come late");
        store.OnNonRequestedPurchaseFailure += (product, error) => OnPurchaseFailed?.Invoke(product, error);
        catalogue.ResetProductStoreData();

        var result = new AsyncResult<bool>();
        var opening = store.InitialiseStoreAsync(Platform.Current, catalogue.GetProductsForPlatform(Platform.Current));
        opening.OnComplete += () =>
        {
            if (opening.HadError)
            {
                EngineLog.Error($"{Who} was unable to initialise the store of type [{store.GetType().FullName}]");
                DropStore();
            }
            else EngineLog.Info($"{Who} successfully initialised the store of type [{store.GetType().FullName}]");
            IsProcessingAction = false;
            if (opening.HadError) result.FailWithError(opening.Error!);
            else result.Complete(true);
            OnStoreInitialised?.Invoke(!opening.HadError);
        };
        return result;
    }

    public AsyncResult<bool> BuyProductAsync(IAPProduct product)
    {
        string? obstacle = Obstacle;
        if (obstacle == null && (HasProductBeenBought(product) || IsOnItsWay(product))) obstacle = "it has already been purchased";
        if (obstacle != null) return Refuse($"{Who} can't start the purchase of {product}, {obstacle}");
        IsProcessingAction = true;
        var result = new AsyncResult<bool>();
        var buying = storeInterface!.BuyProductAsync(product);
        buying.OnComplete += () => IsProcessingAction = false;
        buying.OnError += error => result.FailWithError(error);
        buying.OnSuccessResult += order => ProductPurchasedCallback(product, order, isRequested: true).Then(isApplied =>
        {
            if (isApplied) result.Complete(true);
            else result.FailWithError(NotApplied(product));
        }).Forget();
        return result;
    }

    public AsyncResult<bool> RestorePurchasesAsync()
    {
        if (Obstacle is { } obstacle) return Refuse($"{Who} can't restore purchases, {obstacle}");
        IsProcessingAction = true;
        var restoring = storeInterface!.RestorePurchasesAsync();
        restoring.OnComplete += () => IsProcessingAction = false;
        return restoring;
    }

    /// <summary>For buttons, which can't use the result.</summary>
    public void BuyProductAsyncUI(IAPProduct product) => BuyProductAsync(product);

    /// <inheritdoc cref="BuyProductAsyncUI"/>
    public void RestorePurchasesAsyncUI() => RestorePurchasesAsync();

    /// <summary>True when the product was bought, also while it has not arrived yet. Never true for a consumable.</summary>
    public bool HasProductBeenBought(IAPProduct product)
    {
        if (Products.GetProductId(product) is { } id)
            return PurchaseRegister.HasProductBeenBought(product, id) || (product.ProductType != ProductType.Consumable && IsOnItsWay(product));
        StoreErrorCallback(
            $"{Who} can't check the purchase state of {product}, {(IsStoreReady ? "product isn't offered by the store" : "store hasn't been initialised")}");
        return false;
    }

    /// <summary>True while the player has paid for the product and doesn't have it yet. It can't be bought again meanwhile.</summary>
    public bool IsOnItsWay(IAPProduct product) => Products.GetProductId(product) is { } id && storeInterface!.HasOpenOrder(id);

    public AsyncResult<bool> PromotionalProductOpened(IAPProduct product) => AsyncResult<bool>.FromTask(async () =>
    {
        foreach (var ask in Delegate.EnumerateInvocationList(OnPromotionalProductOpened))
            if (!await ask(product).Task) return false;
        return true;
    });

    string? Obstacle =>
        !IsStoreReady ? "store hasn't been initialised"
        : IsProcessingAction ? "store is already processing another action"
        : null;

    /// <summary>Applies an order that nobody waits for. It may come while the game starts, but the product may need any of the game's services.</summary>
    async Task ApplyUnrequested(IAPProduct product, StoreOrder order)
    {
        await Wait.Until(() => GameFrameworkBootstrapper.FrameworkInitialised);
        await ProductPurchasedCallback(product, order, isRequested: false);
    }

    async Task<bool> ProductPurchasedCallback(IAPProduct product, StoreOrder order, bool isRequested)
    {
        // An order that comes again after a restart may have been applied already.
        bool isApplied = PurchaseRegister.HasProductBeenBought(product, order.ProductId);
        try
        {
            isApplied = isApplied || (IsPayerHere(order) && await product.ApplyOrder(order).Task);
            if (isApplied) await CompletePurchase(product, order, isRequested);
        }
        catch (Exception error) { EngineLog.Exception(error, $"The purchase of {product}"); }

        // Once the player has the product, a later error doesn't make it a failed purchase.
        if (isApplied) return true;
        StoreErrorCallback(NotApplied(product));
        OnPurchaseFailed?.Invoke(product, NotApplied(product));
        ApplyAgain(product, order).Forget("A product that was paid for");
        return false;
    }

    /// <summary>Tries again in this run, because the player may not start the game again for days. It waits while somebody else is signed in.</summary>
    async Task ApplyAgain(IAPProduct product, StoreOrder order)
    {
        do await Wait.RealSeconds(SecondsBetweenAttempts);
        while (storeInterface != null && !IsPayerHere(order));
        if (storeInterface != null) await ProductPurchasedCallback(product, order, isRequested: false);
    }

    async Task CompletePurchase(IAPProduct product, StoreOrder order, bool isRequested)
    {
        if (product.ProductType != ProductType.Consumable) PurchaseRegister.SetProductBought(product, order.ProductId, true);
        storeInterface?.ConfirmPurchase(order);
        OnPurchaseSuccessful?.Invoke(product);
        foreach (var handler in Delegate.EnumerateInvocationList(OnPurchaseCompleted)) await handler(product, order, isRequested);
    }

    static bool IsPayerHere(StoreOrder order) => order.PlayerId == (CoreAnalyticsEvents.PlayerId ?? "");

    static string NotApplied(IAPProduct product) => $"Unable to apply the '{product}' rewards";

    void DropStore() => (storeInterface, ActiveCatalogue) = (null, null);

    AsyncResult<bool> Refuse(string error)
    {
        StoreErrorCallback(error);
        return AsyncResult<bool>.CreateAlreadyFailed(error);
    }

    void StoreErrorCallback(string error)
    {
        EngineLog.Error(error);
        OnError?.Invoke(error);
    }
}
