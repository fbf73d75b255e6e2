/*
 * Holds items and balances together as one snapshot, built by From out of a login's data or a
 * fetched inventory.
 */
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <inheritdoc cref="IInventory"/>
public sealed class PlayFabInventory(IReadOnlyList<IInventoryItem> items, IReadOnlyDictionary<string, int> virtualCurrency) : IInventory
{
    public IReadOnlyList<IInventoryItem> Items => items;
    public IReadOnlyDictionary<string, int> VirtualCurrency => virtualCurrency;

    /// <summary>
    /// Missing lists count as empty. The balances are kept as the dictionary passed in, not copied.
    /// </summary>
    public static PlayFabInventory From(IEnumerable<ItemInstance>? instances, Dictionary<string, int>? balances) =>
        new([.. (instances ?? []).Select(instance => new PlayFabInventoryItem(instance))], balances ?? []);
}
