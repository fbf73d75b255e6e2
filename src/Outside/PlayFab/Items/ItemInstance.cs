/*
 * Describes one owned copy of an item: ItemId names the kind, ItemInstanceId the copy.
 */
namespace Lumavale.Outside.PlayFab;

/// <summary>Something that a player owns.</summary>
public sealed record ItemInstance
{
    public string? ItemId { get; set; }
    public string? ItemClass { get; set; }
    public string? ItemInstanceId { get; set; }
    /// <summary>
    /// Null means that no count is given, which differs from 0 uses left.
    /// </summary>
    public int? RemainingUses { get; set; }
    public int? UsesIncrementedBy { get; set; }
    public DateTime? PurchaseDate { get; set; }
    public DateTime? Expiration { get; set; }
    public string? UnitCurrency { get; set; }
    public uint UnitPrice { get; set; }
    /// <summary>
    /// Text by key, unlike CatalogItem.CustomData, which is a single string.
    /// </summary>
    public Dictionary<string, string>? CustomData { get; set; }
}
