namespace Lumavale.Screens.Hub;

/// <summary>A thousand players to look at, some of them with names that a screen must bear.</summary>
static class RankingSample
{
    const int Players = 1000, OwnPlace = 41;

    static readonly string[] hard = ["<b>Ada</b> & <color=red>Ben", "Maximiliane-Charlotte von der Lindenallee", "さくら", "민준", "小龍女", "Zoë 💐", "{wave}Wendy{/wave}"];

    public static IReadOnlyList<RankingEntry> Entries { get; } =
    [
        .. Enumerable.Range(0, Players).Select(place => new RankingEntry(
            place % 9 == 4 ? hard[place / 9 % hard.Length] : RandomNameGenerator.GetRandomNameNew(place + 1),
            (int)(98_500 * MathF.Exp(-place / 260f)) - place, place * 7 % 12, place == OwnPlace)),
    ];
}
