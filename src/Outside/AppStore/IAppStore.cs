namespace Lumavale.Outside.AppStore;

/// <summary>
/// Sells products for real money. The game's backend credits a paid order before it is delivered. An order is delivered again at each start until it is
/// confirmed. All answers go to the listener, in a later frame.
/// </summary>
public interface IAppStore
{
    void Initialise(IReadOnlyList<ProductDefinition> products, IAppStoreListener listener);

    /// <summary>Asks the player to pay for a product that the store has listed.</summary>
    void InitiatePurchase(StoreListing product);

    /// <summary>Orders that the signed-in player has paid and the game hasn't confirmed.</summary>
    IEnumerable<StoreOrder> OpenOrders { get; }

    /// <summary>False when the store didn't answer.</summary>
    Task<bool> ConfirmPurchase(StoreOrder order);
}
