/*
 * Adapts the callback-driven app store to results that callers can await. InitialiseStoreAsync
 * sends the product ids, and OnInitialized fills Products, which purchases depend on.
 * BuyProductAsync leaves a waiting operation that ProcessPurchase or a failure later ends; what
 * arrives with no matching operation goes to the OnNonRequested events. A delivered order is not
 * finished here: the receiver must apply it and then call ConfirmPurchase. Markers in Preferences
 * keep an applied order from being delivered for applying again after a restart.
 */
using Lumavale.Outside.AppStore;

namespace Lumavale.Services;

/// <inheritdoc cref="IIAPStore"/>
[NotPatchable]
public sealed class EnginePurchasingStore(IAppStore appStore) : IIAPStore, IAppStoreListener
{
    /// <summary>Marks an order that was applied, until the app store has heard of that. Until then the order may come again after a restart.</summary>
    const string AppliedPrefix = "Store.Applied.";

    /// <summary>
    /// Order ids seen by this object, so a repeated callback in the same session is ignored.
    /// </summary>
    readonly HashSet<string> deliveredOrders = [];
    readonly AsyncResult<bool> initialisation = new();
    IReadOnlyList<(IAPProduct Product, string Id)> requestedProducts = [];
    IReadOnlyList<StoreListing> listings = [];
    (string Id, AsyncResult<StoreOrder> Result)? currentOperation;

    public event Action<string>? OnError;
    public event Action<IAPProduct, StoreOrder>? OnNonRequestedPurchase;
    public event Action<IAPProduct?, string>? OnNonRequestedPurchaseFailure;

    public InitialisationState State { get; private set; }

    public bool CanRestorePurchases => false;

    /// <summary>
    /// Stays empty until the store has answered, and holds just the products that it lists.
    /// </summary>
    public StoreProducts Products { get; } = [];

    /// <summary>Can be called only once. After a failure, a new store object is needed.</summary>
    public AsyncResult<bool> InitialiseStoreAsync(PlatformFlags platform, IReadOnlyList<IAPProduct> products)
    {
        if (State != InitialisationState.NotInitialized)
            throw new InvalidOperationException($"{nameof(EnginePurchasingStore)} can't initialize as it's state is already {State}");
        // State and requestedProducts are set before the store is called, because its answer comes
        // back to this object and reads them.
        State = InitialisationState.Initializing;
        requestedProducts = [.. products.Select(product => (product, product.GetProductIdForPlatform(platform)))];
        appStore.Initialise([.. requestedProducts.Select(each => new ProductDefinition(each.Id, each.Product.ProductType))], this);
        return initialisation;
    }

    public AsyncResult<StoreOrder> BuyProductAsync(IAPProduct product)
    {
        var result = new AsyncResult<StoreOrder>();
        // Products that the store didn't list end here with a failed result, and a waiting
        // operation isn't touched.
        if (Products.GetProductId(product) is not { } id) return result.FailWithError(Report(product, "No available item in store to purchase"));
        // Stored before the purchase starts, so that a callback during the call below already
        // finds it.
        currentOperation = (id, result);
        // An exception takes the same way as a refusal by the store: the caller gets a failed
        // result, not a throw.
        try { appStore.InitiatePurchase(listings.First(listing => listing.Id == id)); }
        catch (Exception error) { RaisePurchaseFailure(id, $"Unknown error occurred when starting purchase process, {error}"); }
        return result;
    }

    /// <summary>
    /// An order that was applied but not yet acknowledged by the store doesn't count as open.
    /// </summary>
    public bool HasOpenOrder(string storeProductId) =>
        appStore.OpenOrders.Any(order => order.ProductId == storeProductId && !Preferences.Has(AppliedPrefix + order.OrderId));

    /// <summary>
    /// Call it after the order's goods were granted. The marker is saved before the store is told:
    /// if the game stops in between, the order comes again, and ProcessPurchase confirms it without
    /// delivering it.
    /// </summary>
    public void ConfirmPurchase(StoreOrder order)
    {
        Preferences.Set(AppliedPrefix + order.OrderId, 1);
        Preferences.Save();
        appStore.ConfirmPurchase(order).Then(wasHeard =>
        {
            // If the store didn't hear it, the marker stays, and the next delivery after a restart
            // leads to another attempt.
            if (wasHeard) Preferences.Delete(AppliedPrefix + order.OrderId);
        }).Forget();
    }

    /// <summary>
    /// Fails at once, in keeping with CanRestorePurchases, and tells OnError as well.
    /// </summary>
    public AsyncResult<bool> RestorePurchasesAsync()
    {
        const string error = "Unable to restore purchases on the current platform";
        OnError?.Invoke(error);
        return AsyncResult<bool>.CreateAlreadyFailed(error);
    }

    void IAppStoreListener.OnInitialized(IReadOnlyList<StoreListing> listings)
    {
        this.listings = listings;
        State = InitialisationState.Finalizing;
        foreach (var (product, id) in requestedProducts)
        {
            // A product unknown to the store is skipped without failing the start; buying it fails
            // later.
            if (listings.FirstOrDefault(listing => listing.Id == id) is not { } sold) continue;
            var metaData = new IAPProduct.ProductMetaData
            {
                Title = sold.Title,
                Description = sold.Description,
                CurrencyCode = sold.CurrencyCode,
                Price = (float)sold.Price,
                PriceString = sold.PriceText,
            };
            product.SetOverrideMetaData(metaData, fillBlanks: true);
            Products.AddProduct(product, id);
        }
        // Set before the result completes, so whoever waits for it finds the store ready.
        State = InitialisationState.Initialized;
        initialisation.Complete(true);
    }

    /// <summary>
    /// Failed is final for this object, since InitialiseStoreAsync accepts NotInitialized alone.
    /// </summary>
    void IAppStoreListener.OnInitializeFailed(string reason, string message)
    {
        State = InitialisationState.Failed;
        string error = $"{nameof(EnginePurchasingStore)} failed to initialise the Engine Purchasing Store. Reason: {reason} {message}";
        OnError?.Invoke(error);
        initialisation.FailWithError(error);
    }

    /// <summary>
    /// An order for a product being bought completes that purchase. If the game stops before it is
    /// confirmed, the order may come after the restart, when no operation waits, and goes to
    /// OnNonRequestedPurchase. If its marker was already saved, it is just confirmed again.
    /// </summary>
    void IAppStoreListener.ProcessPurchase(StoreOrder order)
    {
        if (!deliveredOrders.Add(order.OrderId)) return;
        if (Preferences.Has(AppliedPrefix + order.OrderId)) ConfirmPurchase(order);
        else if (Products.GetProduct(order.ProductId) is not { } product)
            RaisePurchaseFailure(order.ProductId, $"No matching product for the ID '{order.ProductId}' could be found");
        else if (TakeOperation(order.ProductId) is { } buying) buying.Complete(order);
        else OnNonRequestedPurchase?.Invoke(product, order);
    }

    void IAppStoreListener.OnPurchaseFailed(string productId, PurchaseFailureReason reason) =>
        RaisePurchaseFailure(productId, $"Store purchase failed due to {reason}");

    /// <summary>Ends the purchase that waits for this product, and returns its result; null when none does.</summary>
    AsyncResult<StoreOrder>? TakeOperation(string productId)
    {
        // A callback for another product leaves the waiting purchase in place.
        if (currentOperation is not { } operation || operation.Id != productId) return null;
        // Cleared before the caller completes the result, so code that reacts to it can start a
        // new purchase.
        currentOperation = null;
        return operation.Result;
    }

    /// <summary>
    /// OnError hears of each failure. After that, either the waiting buyer gets it or
    /// OnNonRequestedPurchaseFailure does, not both; the event's product may be null.
    /// </summary>
    void RaisePurchaseFailure(string productId, string error)
    {
        var product = Products.GetProduct(productId);
        string message = Report(product, error);
        if (TakeOperation(productId) is { } buying) buying.FailWithError(message);
        else OnNonRequestedPurchaseFailure?.Invoke(product, message);
    }

    /// <summary>
    /// Returns the message it raised, so the failed result and OnError carry the same text.
    /// </summary>
    string Report(IAPProduct? product, string error)
    {
        string what = product == null ? "encountered an error when processing a purchase" : $"failed to purchase the product {product}";
        string message = $"{nameof(EnginePurchasingStore)} {what}. ERROR: {error}";
        OnError?.Invoke(message);
        return message;
    }
}
