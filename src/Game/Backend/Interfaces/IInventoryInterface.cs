using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The catalogue, and what the player owns of it.</summary>
public interface IInventoryInterface
{
    IInventory ParseInventory(JsonNode json);

    Task<IReadOnlyList<CatalogItem>> GetCatalogAsync(string? catalogVersion = null);

    /// <summary>A new snapshot; the old one stays as it is. Balances and uses are new totals, not differences.</summary>
    IInventory ApplyChangesToInventory(
        IInventory? currentInventory, IReadOnlyDictionary<string, int>? updatedCurrencies, IEnumerable<ItemInstance?>? updatedItems, IReadOnlySet<string>? removedItems);

    /// <param name="freshFetch">Ask the backend; otherwise it is the inventory of the last login.</param>
    Task<IInventory> GetInventoryAsync(bool freshFetch);

    /// <summary>A player who can't afford the item gets back the very snapshot they had.</summary>
    Task<IInventory> PurchaseItemAsync(ICatalogItem item, string currencyCode);

    Task<IInventory> RevokeItemsAsync(IEnumerable<ItemInventoryQuantity>? items);
}
