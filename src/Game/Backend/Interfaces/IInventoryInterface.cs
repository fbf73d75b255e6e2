using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The catalogue, and what the player owns of it.</summary>
public interface IInventoryInterface
{
    IInventory ParseInventory(JsonNode json);

    Task<IReadOnlyList<CatalogItem>> GetCatalogAsync(string? catalogVersion = null);

    /// <summary>Returns a changed copy of the inventory. Balances and uses are new totals, not differences.</summary>
    IInventory ApplyChangesToInventory(
        IInventory? currentInventory, IReadOnlyDictionary<string, int>? updatedCurrencies,
        IEnumerable<ItemInstance?>? updatedItems, IReadOnlySet<string>? removedItems);

    /// <param name="freshFetch">True to ask the backend; false for the inventory of the last login.</param>
    Task<IInventory> GetInventoryAsync(bool freshFetch);

    /// <summary>Buys an item. A player who can't afford it gets back the same inventory object.</summary>
    Task<IInventory> PurchaseItemAsync(ICatalogItem item, string currencyCode);

    Task<IInventory> RevokeItemsAsync(IEnumerable<ItemInventoryQuantity>? items);
}
