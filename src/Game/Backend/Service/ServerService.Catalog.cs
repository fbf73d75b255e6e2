using System.Text.RegularExpressions;

namespace Lumavale.Backend;

// The catalogue, as this player sees it once the CatalogFilterService has been through it.
public sealed partial class ServerService
{
    readonly Dictionary<string, ICatalogItem> catalogItemsLookup = [];
    IReadOnlyList<ICatalogItem>? catalogItems;

    public static IReadOnlyList<ICatalogItem> CatalogItems => instance?.catalogItems ?? throw new InvalidOperationException(NotInitialised);

    /// <summary>The item with this id; null when there is none.</summary>
    /// <param name="includeAbVariants">True to take the first item whose id begins with <paramref name="itemId"/>, when no item has exactly this id.</param>
    /// <param name="ignoreHidden">True to skip hidden items, which only an unfiltered catalogue holds.</param>
    public static ICatalogItem? GetCatalogItem(string? itemId, bool includeAbVariants = false, bool trim = true, bool ignoreHidden = false)
    {
        var lookup = Instance.catalogItemsLookup;
        if (itemId == null) return null;
        string id = trim ? itemId.Trim() : itemId;
        if (lookup.TryGetValue(id, out var found)) return found;
        foreach (var item in CatalogItems)
        {
            // At the start an exact id is found only here, because the lookup is filled after the catalogue is filtered.
            bool isWanted = includeAbVariants ? IsItemABVariantOfBundle(item.ItemId, id) : item.ItemId == id;
            if (!isWanted) continue;
            if (!ignoreHidden || !CatalogFilterService.IsItemHidden(item)) return item;
        }
        return null;
    }

    /// <summary>Does the same as <see cref="GetCatalogItem"/>, but throws when there is no such item.</summary>
    public static ICatalogItem GetCatalogItemForce(string? itemId, bool includeAbVariants = false, bool trim = true, bool ignoreHidden = false)
    {
        if (itemId == null) throw new ArgumentException("itemID is null");
        if (itemId == "") throw new ArgumentException("itemID is empty");
        return GetCatalogItem(itemId, includeAbVariants, trim, ignoreHidden) ?? throw new ArgumentException("Cannot find item ID " + itemId);
    }

    public ICatalogItem? GetCatalogItemLocal(string? itemId, bool includeAbVariants = false, bool trim = true) =>
        GetCatalogItem(itemId, includeAbVariants, trim);

    /// <param name="markViewed">True when the player sees the item now, which starts the time of a limited offer.</param>
    public bool IsItemViewable(string? itemId, bool markViewed = false) => Service.Get<CatalogFilterService>().IsItemViewable(itemId, markViewed);

    /// <summary>For whoever shows the item: unless <paramref name="markViewed"/> is false, it counts as seen.</summary>
    public bool IsItemViewable(ICatalogItem catalogItem, bool markViewed = true) => IsItemViewable(catalogItem.ItemId, markViewed);

    public static bool IsItemABVariantOfBundle(string itemId, string baseItemID) => itemId.StartsWith(baseItemID, StringComparison.Ordinal);

    /// <summary>Removes the letter of a variant: "offer_pack_b" becomes "offer_pack".</summary>
    public static string SanitizeABFromItemId(string itemId) => Regex.Replace(itemId, "_[a-zA-Z]$", "");

    /// <summary>The item's name for players; the empty text when it has none.</summary>
    public static LocID GetItemLocId(ICatalogItem item) => item.CustomData.GetValueOrDefault("loc_id") is { } id ? new LocID(id.ToString()) : new LocID();

    internal static void PublishCatalog(IReadOnlyList<ICatalogItem> items)
    {
        Instance.catalogItems = items;
        Instance.catalogItemsLookup.Clear();
        foreach (var item in items) Instance.catalogItemsLookup[item.ItemId] = item;
    }
}
