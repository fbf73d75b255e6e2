namespace Lumavale.Outside.AppStore;

public interface IAppStoreListener
{
    /// <param name="listings">Those of the wanted products that the store sells.</param>
    void OnInitialized(IReadOnlyList<StoreListing> listings);

    void OnInitializeFailed(string reason, string message);

    /// <summary>Comes with or without a purchase being under way, and may come twice for one order.</summary>
    void ProcessPurchase(StoreOrder order);

    void OnPurchaseFailed(string productId, PurchaseFailureReason reason);
}
