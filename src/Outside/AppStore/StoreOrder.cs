namespace Lumavale.Outside.AppStore;

/// <param name="PlayerId">The backend's id of the player who has paid.</param>
public sealed record StoreOrder(string OrderId, string ProductId, string PlayerId);
