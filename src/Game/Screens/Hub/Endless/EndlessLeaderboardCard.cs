using System.Globalization;
using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside.Embedded;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Screens.Hub;

/// <summary>A line of the endless leaderboard, with the prize of its place. Other players get a made-up name, and a look that changes each week.</summary>
public sealed class EndlessLeaderboardCard : Component
{
    public const int RewardedPlaces = 5;

    public required RankingRow Row { get; set; }
    public required UI_RewardFlyout Prize { get; set; }

    /// <summary>The catalogue's id of the prize for a place, counted from 0; null for a place without a prize.</summary>
    public static string? GetPlacementItemID(int placement) => placement is >= 0 and < RewardedPlaces ? ItemIds.EndlessModeBundlePrefix + placement : null;

    public void Setup(PlayerLeaderboardEntry playerEntry, bool isLocalPlayer)
    {
        int hash = LayoutHash.Of(playerEntry.PlayFabId);
        int week = CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(PushNotificationService.LocalNow, CalendarWeekRule.FirstDay, DayOfWeek.Monday);
        string name = isLocalPlayer ? LocManager.GetTextViaLocHashID(new LocID("Endless_You")) : RandomNameGenerator.GetRandomNameNew(hash);
        Row.Show(new RankingEntry(name, playerEntry.StatValue, unchecked(week + hash), isLocalPlayer), playerEntry.Position);

        string? pack = GetPlacementItemID(playerEntry.Position);
        Prize.Object.SetActive(pack != null);
        if (pack != null) PNL_EndlessModeRewards.ShowFirstOf(pack, playerEntry.Position, Prize);
    }
}
