namespace Lumavale.Outside.AppStore;

public interface IAppStoreListener
{
    /// <param name="listings">The wanted products that the store sells.</param>
    void OnInitialized(IReadOnlyList<StoreListing> listings);

    void OnInitializeFailed(string reason, string message);

    /// <summary>Called when an order is delivered, also when no purchase is under way. The same order may come twice.</summary>
    void ProcessPurchase(StoreOrder order);

    void OnPurchaseFailed(string productId, PurchaseFailureReason reason);
}
