namespace Lumavale.Outside.PlayFab;

/// <summary>Something that a player can own. Its members stand in the order in which caches store them.</summary>
public sealed record CatalogItem
{
    public string ItemId { get; set; } = "";
    public string? ItemClass { get; set; }
    public string? CatalogVersion { get; set; }
    public string? DisplayName { get; set; }
    public string? Description { get; set; }
    public Dictionary<string, uint>? VirtualCurrencyPrices { get; set; }
    public Dictionary<string, uint>? RealCurrencyPrices { get; set; }
    public List<string>? Tags { get; set; }
    public string? CustomData { get; set; }
    public ConsumableInfo? Consumable { get; set; }
    public JsonNode? Container { get; set; }
    public BundleInfo? Bundle { get; set; }
    public bool CanBecomeCharacter { get; set; }
    public bool IsStackable { get; set; }
    public bool IsTradable { get; set; }
    public string? ItemImageUrl { get; set; }
    public bool IsLimitedEdition { get; set; }
    public int InitialLimitedEditionCount { get; set; }

    /// <param name="UsagePeriod">In seconds.</param>
    public sealed record ConsumableInfo(uint? UsageCount = null, uint? UsagePeriod = null, string? UsagePeriodGroup = null);

    /// <param name="BundledItems">An id stands here as often as the bundle holds the item.</param>
    public sealed record BundleInfo(List<string>? BundledItems = null, Dictionary<string, uint>? BundledVirtualCurrencies = null);
}
