namespace Lumavale.Outside.AppStore;

/// <summary>A payment that has been made.</summary>
/// <param name="PlayerId">The backend's id of who has paid.</param>
public sealed record StoreOrder(string OrderId, string ProductId, string PlayerId);
