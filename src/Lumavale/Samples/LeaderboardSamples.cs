using Lumavale.Screens.Hub;
using Lumavale.Utilities;

namespace Lumavale.Samples;

/// <summary>Players to look at, some of them with names that a screen must bear.</summary>
public static class LeaderboardSamples
{
    static readonly string[] hard = ["<b>Ada</b> & <color=red>Ben", "Maximiliane-Charlotte von der Lindenallee", "さくら", "민준", "小龍女", "Zoë 💐", "{wave}Wendy{/wave}"];

    [Sample("Leaderboard")]
    public static void Thousand(PNL_Leaderboard panel) => Fill(panel, players: 1000, ownPlace: 41);

    [Sample("Leaderboard")]
    static void Few(PNL_Leaderboard panel) => Fill(panel, players: 4, ownPlace: 1);

    static void Fill(PNL_Leaderboard panel, int players, int ownPlace) => panel.Load = () => Task.FromResult<IReadOnlyList<RankingEntry>>(
    [
        .. Enumerable.Range(0, players).Select(place => new RankingEntry(
            place % 9 == 4 ? hard[place / 9 % hard.Length] : RandomNameGenerator.GetRandomNameNew(place + 1),
            (int)(98_500 * MathF.Exp(-place / 260f)) - place, place * 7 % 12, place == ownPlace)),
    ]);
}
