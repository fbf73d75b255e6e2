/*
 * Copies PlayFab's item instance into the game's form, and ToItemInstance leads back.
 * InventoryDraft uses the round trip to make a copy with another count or expiry.
 */
using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <inheritdoc cref="IInventoryItem"/>
public sealed class PlayFabInventoryItem(ItemInstance instance) : IInventoryItem
{
    public string ItemId { get; } = instance.ItemId ?? "";
    public string? ItemClass { get; } = instance.ItemClass;
    public string ItemInstanceId { get; } = instance.ItemInstanceId ?? "";
    /// <summary>
    /// An instance without a use count stands for one item; after a round trip it carries an
    /// explicit 1.
    /// </summary>
    public int Count { get; set; } = instance.RemainingUses ?? 1;
    /// <summary>
    /// Can be set in an object initializer, which runs after this default; ShareExpiry relies on
    /// that.
    /// </summary>
    public DateTime? Expires { get; init; } = instance.Expiration;
    public DateTime? CreationDate { get; } = instance.PurchaseDate;

    /// <summary>
    /// The values arrive as JSON text and are parsed once; ToItemInstance writes them as text
    /// again.
    /// </summary>
    public IReadOnlyDictionary<string, JsonNode?> CustomData { get; } =
        (instance.CustomData ?? []).ToDictionary(entry => entry.Key, entry => JsonHelper.Parse(entry.Value));

    /// <summary>
    /// A new field must be added here as well, or changed copies lose it.
    /// </summary>
    public static ItemInstance ToItemInstance(IInventoryItem item) => new()
    {
        ItemId = item.ItemId,
        ItemInstanceId = item.ItemInstanceId,
        ItemClass = item.ItemClass,
        RemainingUses = item.Count,
        Expiration = item.Expires,
        PurchaseDate = item.CreationDate,
        CustomData = item.CustomData.ToDictionary(entry => entry.Key, entry => JsonHelper.ToText(entry.Value)),
    };
}
