using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>Something that can be owned or bought. Its custom data can be overridden for a player, and restored.</summary>
public interface ICatalogItem
{
    string ItemId { get; }
    string? ItemClass { get; }
    IReadOnlyList<string> ItemTags { get; }

    /// <summary>Timed items of one group add up their time.</summary>
    string? UsagePeriodGroup { get; }

    bool Stacks { get; }
    bool Consumable { get; }
    TimeSpan? UsagePeriod { get; }
    IReadOnlyDictionary<string, JsonNode?> CustomData { get; }

    /// <summary>Prices by currency; "RM" is real money, in cents.</summary>
    IReadOnlyDictionary<string, uint> VirtualCurrencyPrices { get; }

    IReadOnlyList<BundledItem> BundleItems { get; }
    IReadOnlyList<BundledItem> BundleCurrencies { get; }

    /// <summary>Replaces one value of the custom data; null removes the key.</summary>
    void OverwriteCustomData(string key, JsonNode? token);

    void ResetCustomDataOverrides();
}
