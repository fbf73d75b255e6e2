using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// What a player owns. No balance and no stack goes below zero, and a stackable item has one instance. Timed items of one group share one expiry. Expired items
/// are hidden but stay stored until the group gets more time: if the clock was wrong, they come back when it is right again.
/// </summary>
public sealed class Inventory
{
    public const string Coins = "CN", Stars = "ST";

    static readonly TimeSpan longestTime = TimeSpan.FromDays(3650);

    readonly Player player;
    readonly Title title;
    readonly DateTime now;

    internal Inventory(Player player, Title title, DateTime now)
    {
        this.player = player;
        this.title = title;
        this.now = now;
    }

    public IEnumerable<ItemInstance> Items => player.Items.Where(item => !IsOver(item));

    public int Balance(string currency) => title.IsCurrency(currency)
        ? player.Balances.GetValueOrDefault(currency)
        : throw new Refusal(PlayFabErrorCode.WrongVirtualCurrency, $"There is no currency {currency}");

    /// <summary>The uses left in all instances of the item.</summary>
    public int Count(string itemId) => Items.Where(item => item.ItemId == itemId).Sum(item => item.RemainingUses ?? 1);

    public void SetBalance(string currency, int balance) => Change(currency, (long)balance - Balance(currency));

    public void Pay(string currency, int price) => Change(currency, -NotNegative(price));

    /// <summary>Gives a currency, an item, a timed item's time or a bundle's contents, <paramref name="amount"/> times.</summary>
    public void Give(string id, int amount = 1)
    {
        if (title.IsCurrency(id))
        {
            Change(id, NotNegative(amount));
            return;
        }
        var item = title.Item(id);
        if (NotNegative(amount) == 0) return;
        uint seconds = item.Consumable?.UsagePeriod ?? 0;
        if (item.Bundle != null) GiveContents(item, amount);
        else if (seconds > 0) GiveTime(item, (double)seconds * amount);
        else Keep(item, amount);
    }

    public void GiveContents(CatalogItem bundle, int times = 1)
    {
        foreach (var (currency, amount) in bundle.Bundle?.BundledVirtualCurrencies ?? []) Give(currency, checked((int)amount * times));
        foreach (var (id, count) in (bundle.Bundle?.BundledItems ?? []).CountBy(id => id)) Give(id, checked(count * times));
    }

    /// <summary>Adds to the time that the item's group has left.</summary>
    public void GiveTime(CatalogItem item, double seconds)
    {
        if (seconds > longestTime.TotalSeconds) throw new Refusal($"That is too much of {item.ItemId}");
        string? group = item.Consumable?.UsagePeriodGroup;
        bool IsOfGroup(ItemInstance owned) =>
            owned.ItemId == item.ItemId || (group != null && title.Find(owned.ItemId!)?.Consumable?.UsagePeriodGroup == group);
        // Removes expired items for good: no clock would let them last longer than the new one.
        player.Items.RemoveAll(owned => IsOver(owned) && IsOfGroup(owned));
        // Without a group, the item's time begins now.
        var running = group == null ? [] : player.Items.FindAll(IsOfGroup);
        var from = running.Max(owned => owned.Expiration) ?? now;
        running.Add(AddNew(item, uses: 1));
        foreach (var owned in running) owned.Expiration = from.AddSeconds(seconds);
    }

    /// <summary>Puts the item itself into the inventory, a bundle unopened.</summary>
    public ItemInstance Keep(CatalogItem item, int amount = 1)
    {
        if (!item.IsStackable) return amount == 1 ? AddNew(item, uses: 1) : throw new Refusal($"{item.ItemId} is given one at a time");
        var stack = player.Items.Find(owned => owned.ItemId == item.ItemId) ?? AddNew(item, uses: 0);
        stack.RemainingUses = checked(stack.RemainingUses + amount);
        return stack;
    }

    public ItemInstance Instance(string instanceId) =>
        Items.FirstOrDefault(item => item.ItemInstanceId == instanceId)
        ?? throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The player owns no instance {instanceId}");

    public void Use(ItemInstance instance, int count)
    {
        if (NotNegative(count) > instance.RemainingUses) throw new Refusal($"The player has only {instance.RemainingUses} of {instance.ItemId}");
        instance.RemainingUses -= count;
        if (instance.RemainingUses == 0) Remove(instance);
    }

    public void Remove(ItemInstance instance) => player.Items.Remove(instance);

    bool IsOver(ItemInstance item) => item.Expiration <= now;

    ItemInstance AddNew(CatalogItem item, int uses)
    {
        player.InstancesMade++;
        string id = Transaction.IdOf($"item {player.Id} {player.InstancesMade}");
        player.Items.Add(new ItemInstance { ItemId = item.ItemId, ItemClass = item.ItemClass, ItemInstanceId = id, RemainingUses = uses, PurchaseDate = now });
        return player.Items[^1];
    }

    void Change(string currency, long change) => player.Balances[currency] = (Balance(currency) + change) switch
    {
        < 0 => throw new Refusal(PlayFabErrorCode.InsufficientFunds, $"The player has only {Balance(currency)} {currency}"),
        > int.MaxValue => throw new Refusal($"That is too much of {currency}"),
        var balance => (int)balance,
    };

    static int NotNegative(int amount) => amount >= 0 ? amount : throw new Refusal("An amount must not be negative");
}
