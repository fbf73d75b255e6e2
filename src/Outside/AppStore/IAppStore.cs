namespace Lumavale.Outside.AppStore;

/// <summary>
/// Sells products for real money. A paid order is with the game's backend before it is delivered, and is delivered again at each start until it
/// has been confirmed. All answers go to the listener, in a later frame.
/// </summary>
public interface IAppStore
{
    void Initialise(IReadOnlyList<ProductDefinition> products, IAppStoreListener listener);

    /// <summary>Asks the player. The product is one of those that the store has listed.</summary>
    void InitiatePurchase(StoreListing product);

    /// <summary>What the player who is signed in has paid for, and what has not been confirmed.</summary>
    IEnumerable<StoreOrder> OpenOrders { get; }

    /// <summary>False when the store hasn't heard it.</summary>
    Task<bool> ConfirmPurchase(StoreOrder order);
}
