using Lumavale.Backend;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Debugging;

/// <summary>Buys one product straight from the purchase manager, and adds a line for each try.</summary>
public sealed class IAPTester : Component
{
    public required TextLabel purchaseStatus;

    /// <summary>Products are made from the backend's catalogue, so there is no asset to name.</summary>
    public required string productId;

    public async Task PurchaseTestProduct()
    {
        var buying = StoreManager.Instance?.Products.GetProduct(productId) is { } product ? StoreManager.Instance.BuyProductAsync(product) : null;
        await Wait.Until(() => buying is null or { Completed: true });
        Reporting.Subscriptions.SyncPurchases();
        purchaseStatus.Text += buying is { Result: true } ? "\n<color=green>Success!</color>" : "\n<color=red>Failure!</color>";
    }

    protected override void OnStart() => StoreManager.Instance?.Initialise();
}
