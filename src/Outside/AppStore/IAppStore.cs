namespace Lumavale.Outside.AppStore;

/// <summary>
/// Sells products for real money. The game's backend credits a paid order before it is delivered. An order is delivered again at each start until it is
/// confirmed. The listener hears in a later frame what came of <see cref="Initialise"/> and <see cref="InitiatePurchase"/>.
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
