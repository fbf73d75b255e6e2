/*
 * Groups the owned items by item id, changes the groups one reported change at a time, and gives
 * the result back through Items. ApplyChangesToInventory creates a draft, calls Apply for each
 * change and reads Items last. Entries are replaced by changed copies and never altered, so the
 * inventory that the draft came from keeps its old state.
 */
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>The player's items while reported changes are applied to them. A change that doesn't fit what the player owns throws.</summary>
sealed class InventoryDraft
{
    /// <summary>
    /// Keeps the ids in the order in which they first came. A used-up item leaves an empty list
    /// behind, which adds nothing to Items.
    /// </summary>
    readonly OrderedDictionary<string, List<IInventoryItem>> itemsById = [];

    public InventoryDraft(IEnumerable<IInventoryItem> items)
    {
        foreach (var item in items) itemsById.GetOrAdd(item.ItemId).Add(item);
    }

    public IEnumerable<IInventoryItem> Items => itemsById.Values.SelectMany(items => items);

    /// <summary>A change without an item id is a use; any other is a grant.</summary>
    public void Apply(ItemInstance change)
    {
        // A use names only the instance, so its item id is looked up among what is owned.
        string id = !change.ItemId.IsNullOrEmpty() ? change.ItemId
            : Items.FirstOrDefault(item => item.ItemInstanceId == change.ItemInstanceId)?.ItemId
            ?? throw new InvalidOperationException("Local itemID could not be found for modified item instance!");
        var listed = ServerService.GetCatalogItem(id) ?? throw new InvalidOperationException("Catalog item not found for item: " + id);
        // Done before the item itself is added, so that the items of the group owned already get
        // the new expiry too.
        if (listed is { Consumable: true, UsagePeriodGroup: { Length: > 0 } group }) ShareExpiry(group, change.Expiration);

        var owned = itemsById.GetOrAdd(id);
        if (change.ItemId.IsNullOrEmpty())
        {
            if (!listed.Stacks) throw new InvalidOperationException("Consuming non-stackable item!");
            // A stack is a single instance, so the change must name the first entry. There is one,
            // because the id was found through an owned item.
            if (owned[0].ItemInstanceId != change.ItemInstanceId) throw new InvalidOperationException("Modifying invalid item instance ID!");
            SetUses(owned, change.RemainingUses);
        }
        else if (listed.Stacks && owned.Count > 1) throw TooMany(id);
        else if (listed.Stacks && owned.Count == 1) SetUses(owned, change.RemainingUses);
        else
        {
            // The answer to a second attempt may name an item that was fetched in between.
            owned.RemoveAll(item => item.ItemInstanceId == change.ItemInstanceId);
            // Reached by items that don't stack, and by a stacking item of which none is owned
            // yet.
            owned.Add(new PlayFabInventoryItem(change));
        }
    }

    void ShareExpiry(string group, DateTime? expiry)
    {
        foreach (var (id, owned) in itemsById)
        {
            if (ServerService.GetCatalogItem(id)?.UsagePeriodGroup != group) continue;
            // Only list entries are swapped, not the dictionary's own, so the loop over it stays
            // valid.
            for (int i = 0; i < owned.Count; i++) owned[i] = new PlayFabInventoryItem(PlayFabInventoryItem.ToItemInstance(owned[i])) { Expires = expiry };
        }
    }

    /// <summary>
    /// The uses are the new total: 3 sets the count to 3, whatever it was. Null, zero or less
    /// removes the stack.
    /// </summary>
    static void SetUses(List<IInventoryItem> owned, int? uses)
    {
        if (uses > 0) owned[0] = new PlayFabInventoryItem(PlayFabInventoryItem.ToItemInstance(owned[0])) { Count = uses.Value };
        else if (owned.Count > 1) throw TooMany(owned[0].ItemId);
        else owned.Clear();
    }

    static InvalidOperationException TooMany(string id) => new("Unexpected item instances found for item " + id);
}
