using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>The contents of a product: its coins, and one entry for each kind of item.</summary>
public sealed class RewardTotals
{
    /// <param name="Id">The id of a booster, or <see cref="UI_RewardFlyout.InfiniteLives"/>.</param>
    /// <param name="Amount">Number of pieces or, if timed, of minutes.</param>
    public readonly record struct Entry(string Id, int Amount, bool IsTimed)
    {
        public bool IsLives => Id == UI_RewardFlyout.InfiniteLives;
    }

    readonly List<Entry> entries = [];

    public int Coins { get; private init; }

    /// <summary>Items with a count come first, then timed ones; each group in the order in which the product names them.</summary>
    public List<Entry> Items => [.. entries.OrderBy(entry => entry.IsTimed)];

    /// <summary>Adds up a product. The coins of a bundle count only if they are its first currency.</summary>
    /// <param name="amount">Number of coins, or of items for a product that is not a bundle.</param>
    public static RewardTotals Of(string productID, int amount)
    {
        if (UI_RewardFlyout.IsCoins(productID)) return new() { Coins = amount };
        var product = ServerService.GetCatalogItemForce(productID);
        var totals = new RewardTotals { Coins = product.BundleCurrencies is [{ Id: VirtualCurrencyNames.Cash } coins, ..] ? coins.Quantity : 0 };
        if (product.BundleItems.Count + product.BundleCurrencies.Count == 0) totals.Add(productID, amount);
        foreach (var (id, quantity) in product.BundleItems) totals.Add(id, quantity);
        return totals;
    }

    void Add(string itemID, int quantity)
    {
        if (quantity <= 0) return;
        var item = ServerService.GetCatalogItemForce(itemID);
        if (item is { UsagePeriodGroup: { Length: > 0 } group, UsagePeriod: { } period })
        {
            string id = item.ItemClass == UI_RewardFlyout.InfiniteLives ? UI_RewardFlyout.InfiniteLives : Match3BoosterService.GetUnlimitedBoosterID(group);
            Add(new(id, (int)(period.TotalMinutes * quantity), IsTimed: true));
        }
        else if (item.ItemClass == "booster") Add(new(Match3BoosterService.GetBoosterItemType(item.ItemId), quantity, IsTimed: false));
        else EngineLog.Error("Failed to create purchase flyout for item: " + item.ItemId);
    }

    void Add(Entry more)
    {
        int index = entries.FindIndex(entry => (entry.Id, entry.IsTimed) == (more.Id, more.IsTimed));
        if (index < 0) entries.Add(more);
        else entries[index] = more with { Amount = entries[index].Amount + more.Amount };
    }
}
