using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>An item of the catalogue, as an author writes it.</summary>
public sealed class CatalogueEntry
{
    public required string Id;
    public required string Class;
    public string? Name;
    public List<string>? Tags;

    /// <summary>A JSON object for the game to read.</summary>
    public string? CustomData;

    /// <summary>The price in coins, or in cents of real money; 0 when it isn't sold for that.</summary>
    public uint Coins, Cents;

    /// <summary>True when all copies form one stack; boosters always do.</summary>
    public bool Stacks;

    /// <summary>True when the item is used up, as boosters always are. A product of the app store can then be bought again.</summary>
    public bool Consumable;

    /// <summary>How long a timed item lasts; 0 for any other item.</summary>
    public uint Minutes;

    /// <summary>Timed items with the same group share their time.</summary>
    public string? Group;

    /// <summary>What a bundle holds, such as "2000 CN, 2 booster_hammer, P": currencies, items and <see cref="TitleContent.Sets"/>.</summary>
    public List<CatalogueLine>? Contents;

    bool IsBooster => Class == "booster";

    internal CatalogItem ToItem(IReadOnlyDictionary<string, List<CatalogueLine>> sets, Func<string, bool> isCurrency)
    {
        var contents = Contents == null ? null : Lines(Contents, sets).ToLookup(line => isCurrency(line.Id));
        return new CatalogItem
        {
            ItemId = Id,
            ItemClass = Class,
            DisplayName = Name,
            Tags = Tags ?? [],
            CustomData = CustomData,
            IsStackable = Stacks || IsBooster,
            VirtualCurrencyPrices =
                Coins > 0 ? new() { [Inventory.Coins] = Coins }
                : Cents > 0 ? new() { [Title.RealMoney] = Cents }
                : [],
            Consumable =
                Minutes > 0 ? new(UsagePeriod: Minutes * 60, UsagePeriodGroup: Group)
                : Consumable || IsBooster ? new(UsageCount: 1)
                : null,
            Bundle = contents == null ? null : new(
                [.. contents[false].SelectMany(line => Enumerable.Repeat(line.Id, line.Amount))],
                contents[true].GroupBy(line => line.Id).ToDictionary(same => same.Key, same => (uint)same.Sum(line => line.Amount))),
        };
    }

    static IEnumerable<CatalogueLine> Lines(List<CatalogueLine> contents, IReadOnlyDictionary<string, List<CatalogueLine>> sets) =>
        from line in contents
        from each in sets.TryGetValue(line.Id, out var set) ? set : [line with { Amount = 1 }]
        select each with { Amount = each.Amount * line.Amount };
}

/// <summary>An amount of an item, a currency or a set, such as "2 booster_hammer"; without a number it is one.</summary>
public readonly record struct CatalogueLine(string Id, int Amount)
{
    public static CatalogueLine Parse(string text) => text.Split(' ') switch
    {
        [var id] => new(id, 1),
        [var number, var id] when int.TryParse(number, out int amount) && amount > 0 => new(id, amount),
        _ => throw new FormatException($"\"{text}\" is no amount of anything"),
    };
}
