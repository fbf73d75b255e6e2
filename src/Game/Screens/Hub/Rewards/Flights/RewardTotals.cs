using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>What a product comes to: its coins, and one entry for each thing that flies, in the order of first mention.</summary>
public sealed class RewardTotals
{
    /// <param name="Id">A booster, or <see cref="UI_RewardFlyout.InfiniteLives"/>.</param>
    /// <param name="Amount">Pieces, or minutes of what is timed.</param>
    public readonly record struct Entry(string Id, int Amount, bool IsTimed)
    {
        public bool IsLives => Id == UI_RewardFlyout.InfiniteLives;
    }

    readonly List<Entry> entries = [];

    public int Coins { get; private init; }

    /// <summary>What is counted comes before what is timed.</summary>
    public List<Entry> Items => [.. entries.OrderBy(entry => entry.IsTimed)];

    /// <summary>Of a bundle's currencies only the first is shown.</summary>
    /// <param name="amount">Of coins, or of a product that is no bundle.</param>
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
