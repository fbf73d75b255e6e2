using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>An item of the catalogue, as an author writes it.</summary>
public sealed class CatalogueEntry
{
    const int MostOfAnItem = 1000;

    public required string Id;
    public required string Class;
    public string? Name;
    public List<string>? Tags;

    /// <summary>A JSON object for the game to read.</summary>
    public string? CustomData;

    /// <summary>Its price in coins, or in cents of real money; 0: not to be had for that.</summary>
    public uint Coins, Cents;

    /// <summary>Boosters always do.</summary>
    public bool Stacks;

    /// <summary>It is used up, as boosters always are; of a product of the store: it can be bought again.</summary>
    public bool Consumable;

    /// <summary>How long a timed item lasts.</summary>
    public uint Minutes;

    /// <summary>The items with which a timed one shares its time; their ids begin with it.</summary>
    public string? Group;

    /// <summary>Of a bundle: "2000 CN, 2 booster_hammer, P", each a currency, an item or a set.</summary>
    public string? Contents;

    /// <summary>A timed item says by its name what it is ("infinite_lives_60_min"): that counts where its fields say nothing, or something else.</summary>
    internal void Complete(Action<string> tell)
    {
        if (Class is not (ItemClasses.TimedLives or ItemClasses.TimedPowerup) || Id.Split('_') is not [.. var group, var number, var unit] || !uint.TryParse(number, out uint time)) return;
        if (Minutes == 0) Minutes = unit == "hour" ? time * 60 : time;
        if (Group != null && Id.StartsWith(Group + "_", StringComparison.Ordinal)) return;
        if (Group != null) tell($"{nameof(Group)}: \"{Group}\" doesn't begin its Id");
        Group = string.Join('_', group);
    }

    internal CatalogItem ToItem(IReadOnlyDictionary<string, string> sets, Func<string, bool> isCurrency)
    {
        var contents = Contents == null ? null : Lines(Contents, sets).ToLookup(line => isCurrency(line.Id));
        return new CatalogItem
        {
            ItemId = Id,
            ItemClass = Class,
            DisplayName = Name,
            Tags = Tags ?? [],
            CustomData = CustomData,
            IsStackable = Stacks || Class == ItemClasses.Booster,
            VirtualCurrencyPrices = Coins > 0 ? new() { [Inventory.Coins] = Coins } : Cents > 0 ? new() { [Title.RealMoney] = Cents } : [],
            Consumable = Minutes > 0 ? new(UsagePeriod: Minutes * 60, UsagePeriodGroup: Group) : Consumable || Class == ItemClasses.Booster ? new(UsageCount: 1) : null,
            Bundle = contents == null ? null : new(
                [.. contents[false].SelectMany(line => Enumerable.Repeat(line.Id, line.Amount <= MostOfAnItem ? line.Amount : throw new FormatException($"Contents: {line.Id} is no currency, and {line.Amount} of an item are too many")))],
                contents[true].GroupBy(line => line.Id, line => line.Amount).ToDictionary(lines => lines.Key, lines => (uint)lines.Sum())),
        };
    }

    IEnumerable<(string Id, int Amount)> Lines(string text, IReadOnlyDictionary<string, string> sets) =>
        from part in text.Split(',', StringSplitOptions.TrimEntries)
        let line = part.Split(' ') switch
        {
            [var id] => (Id: id, Amount: 1),
            [var number, var id] when int.TryParse(number, out int amount) && amount > 0 => (Id: id, Amount: amount),
            _ => throw new FormatException($"Contents: \"{part}\" is no amount of anything"),
        }
        from each in sets.TryGetValue(line.Id, out string? set) ? Lines(set, sets.Where(other => other.Key != line.Id).ToDictionary()) : [(Id: line.Id, Amount: 1)]
        select (each.Id, checked(each.Amount * line.Amount));
}
