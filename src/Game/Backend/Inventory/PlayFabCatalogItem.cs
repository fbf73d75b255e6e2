/*
 * Turns a PlayFab catalogue entry into the game's own form, with everything worked out in the
 * constructor. Only the custom data can change afterwards: the first override copies the original
 * values, later ones edit that copy, and a reset drops it. Whoever holds the same object sees the
 * overrides.
 */
using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <inheritdoc cref="ICatalogItem"/>
public sealed class PlayFabCatalogItem : ICatalogItem
{
    readonly OrderedDictionary<string, JsonNode?> originalCustomData;
    /// <summary>
    /// Null while nothing is overridden; CustomData then shows the original.
    /// </summary>
    OrderedDictionary<string, JsonNode?>? overriddenCustomData;

    public PlayFabCatalogItem(CatalogItem catalogItem)
    {
        ItemId = catalogItem.ItemId;
        ItemClass = catalogItem.ItemClass;
        ItemTags = catalogItem.Tags ?? [];
        Stacks = catalogItem.IsStackable;
        UsagePeriodGroup = catalogItem.Consumable?.UsagePeriodGroup;
        // A missing period and a period of 0 both count as no time limit.
        uint seconds = catalogItem.Consumable?.UsagePeriod ?? 0;
        UsagePeriod = seconds > 0 ? TimeSpan.FromSeconds(seconds) : null;
        // An item is consumable when it runs out by time or by uses; either is enough.
        Consumable = UsagePeriod != null || catalogItem.Consumable?.UsageCount > 0;
        VirtualCurrencyPrices = catalogItem.VirtualCurrencyPrices ?? [];
        // The bundle repeats an id for each piece, so "a", "a", "b" becomes two of a and one of b.
        BundleItems = [.. (catalogItem.Bundle?.BundledItems ?? []).CountBy(id => id).Select(item => new BundledItem(item.Key, item.Value))];
        BundleCurrencies = [.. (catalogItem.Bundle?.BundledVirtualCurrencies ?? []).Select(money => new BundledItem(money.Key, (int)money.Value))];
        // Blank text gives an empty dictionary. Other text must hold a JSON object, as AsObject
        // throws on an array or a plain value.
        originalCustomData = string.IsNullOrWhiteSpace(catalogItem.CustomData) ? [] : new(JsonHelper.Parse(catalogItem.CustomData)?.AsObject() ?? []);
    }

    public string ItemId { get; }
    public string? ItemClass { get; }
    public IReadOnlyList<string> ItemTags { get; }
    public string? UsagePeriodGroup { get; }
    public bool Stacks { get; }
    public bool Consumable { get; }
    public TimeSpan? UsagePeriod { get; }
    public IReadOnlyDictionary<string, JsonNode?> CustomData => overriddenCustomData ?? originalCustomData;
    public IReadOnlyDictionary<string, uint> VirtualCurrencyPrices { get; }
    public IReadOnlyList<BundledItem> BundleItems { get; }
    public IReadOnlyList<BundledItem> BundleCurrencies { get; }

    public void OverwriteCustomData(string key, JsonNode? token)
    {
        // Copies the entries, not the nodes in them: a node changed in place would change in the
        // original too.
        overriddenCustomData ??= new(originalCustomData);
        // The key goes from the copy only, so a reset brings it back.
        if (token == null) overriddenCustomData.Remove(key);
        else overriddenCustomData[key] = token;
    }

    public void ResetCustomDataOverrides() => overriddenCustomData = null;

    public override string ToString() => ItemId;
}
