using Lumavale.Backend;
using Lumavale.Meta;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Screens.Hub;

/// <summary>The leaderboard of the player's period. As panel "EndlessModeLeaderboardClaim" it shows the final places, and claims the prize meanwhile.</summary>
public sealed class PNL_EndlessModeLeaderboard : UIPanel_HubPopup
{
    const string LastSeenRankKey = "EndlessLastSeenRank";
    const int RewardedPlaces = EndlessLeaderboardCard.RewardedPlaces;

    /// <summary>A copy of the player's line, shown at the foot of the list while the line itself is further down.</summary>
    public required EndlessLeaderboardCard playerCard;
    public required EndlessLeaderboardCard spawnedCardTemplate;
    public required UIRect cardParent;
    public TimerDisplay? leaderboardTimer;
    public UILocLabelTextMesh? leaderboardRewardRank;
    public SceneObject? endClaimParent, endContinueParent;

    readonly List<EndlessLeaderboardCard> spawnedCards = [];
    EndlessLeaderboardCard? spawnedPlayerCard;
    Task<ClaimEndlessMode.Response>? claimTask;
    int viewedStatVersion = EndlessModeService.NoVersion;

    public static int LastSeenRank { get => Preferences.GetInt(LastSeenRankKey, -1); set => Preferences.Set(LastSeenRankKey, value); }

    static EndlessModeService Endless => Service.Get<EndlessModeService>();

    /// <summary>True when the player has climbed into the places with a prize since the last look. An unknown place counts as one of these.</summary>
    public static bool ShouldAutoOpen() => Endless.LeaderboardPlacement < RewardedPlaces && LastSeenRank >= RewardedPlaces;

    /// <summary>
    /// The list as it is shown: the player stands ahead of others with the same score. If their place is on the list but the answer lacks them, they
    /// are added.
    /// </summary>
    public static List<PlayerLeaderboardEntry> Arrange(IEnumerable<PlayerLeaderboardEntry> read, string playerId, int placement)
    {
        var entries = read.Select(entry => entry with { }).ToList();
        int own = entries.FindIndex(entry => entry.PlayFabId == playerId);
        int place = entries.FindIndex(entry => entry.Position == placement);
        if (own >= 0)
        {
            int tied = entries.FindIndex(entry => entry.StatValue == entries[own].StatValue);
            (entries[tied], entries[own]) = (entries[own] with { Position = entries[tied].Position }, entries[tied] with { Position = entries[own].Position });
        }
        else if (place >= 0)
        {
            entries.Insert(place, new() { PlayFabId = playerId, DisplayName = "", Position = placement, StatValue = entries[place].StatValue });
            foreach (var below in entries.Skip(place + 1)) below.Position++;
            entries.RemoveAt(entries.Count - 1);
        }
        return entries;
    }

    public void RefreshUI()
    {
        spawnedCards.ForEach(card => card.Object.Destroy());
        spawnedCards.Clear();
        spawnedPlayerCard = null;
        string playerId = ServerService.User.UserData.UserMasterId;
        int placement = Endless.LeaderboardPlacement;
        var own = new PlayerLeaderboardEntry { PlayFabId = playerId, Position = placement, StatValue = Endless.LeaderboardScore };
        foreach (var entry in Arrange(Endless.CachedLeaderboard, playerId, placement))
        {
            var card = spawnedCardTemplate.Object.Instantiate(cardParent.Object).Get<EndlessLeaderboardCard>()!;
            card.Setup(entry, entry.PlayFabId == playerId);
            spawnedCards.Add(card);
            if (entry.PlayFabId != playerId) continue;
            spawnedPlayerCard = card;
            own = entry;
        }
        playerCard.Setup(own, isLocalPlayer: true);

        if (Endless.EventEndTime == default) leaderboardTimer?.SetTextDirectly("…");
        else leaderboardTimer?.SetEndTime(Endless.EventEndTime);
        leaderboardRewardRank?.SetSubstituteStrings(LocSubstring.Number(placement + 1));
        LastSeenRank = placement;
        endClaimParent?.SetActive(placement < RewardedPlaces);
        endContinueParent?.SetActive(placement >= RewardedPlaces);
    }

    public void TimerComplete() => Close();

    public void UI_Info() => UIPanelService.Show(UIPanelIds.EndlessModeInfo);

    public async Task UI_Claim()
    {
        try
        {
            string? pack = await AwaitPrize();
            if (pack != null)
            {
                UI_ClosePopup_Confirm();
                await PNL_EndlessModeRewards.Present(pack);
            }
            Endless.SwitchOff();
            UIButtonClickedEvent.Fire(this, "EndlessLeaderboard", pack != null ? "Claim" : "Continue");
        }
        catch (Exception error)
        {
            FSM_HubWorld.NoteFailedEndlessClaim();
            Endless.SwitchOff();
            await FSM_HubWorld.TellFailure(error, "Claiming the endless prize", "Gift_Late");
        }
        Close(); // back to the main menu, even if the panel is hidden already
    }

    protected override void OnTurnOn()
    {
        bool hasPlaces = !Endless.FailedLeaderboard && Endless.LeaderboardPlacement >= 0;
        if (hasPlaces) RefreshUI();
        cardParent.AnchoredPosition = default;
        viewedStatVersion = Endless.CurrentCachedStatVersion;
        if (PanelId == UIPanelIds.EndlessModeLeaderboardClaim && Endless.CanClaim) claimTask = Claim();
        if (hasPlaces) Endless.OnLeaderboardRefreshed += OnLeaderboardRefreshed;
        else
        {
            // There are no places to show, but there may be a prize.
            UI_ClosePopup_Confirm();
            UI_Claim().Forget(Name);
        }
    }

    protected override void OnTurnOff()
    {
        if (Service.TryGet<EndlessModeService>() is { } endless) endless.OnLeaderboardRefreshed -= OnLeaderboardRefreshed;
    }

    protected override void OnLateUpdate() =>
        playerCard.Object.SetActive(spawnedPlayerCard == null || spawnedPlayerCard.Object.Position.Y < playerCard.Object.Position.Y);

    void OnLeaderboardRefreshed(int refreshVersion)
    {
        if (refreshVersion == viewedStatVersion && Endless.IsEndlessModeUnlocked) RefreshUI();
    }

    static async Task<ClaimEndlessMode.Response> Claim()
    {
        var response = await Endless.ClaimRewards();
        PNL_EndlessModeRewards.Unseen = response.grantedPack ?? "";
        return response;
    }

    /// <summary>Waits for the claim, and returns the id of the pack that was won; null for none.</summary>
    async Task<string?> AwaitPrize()
    {
        if (claimTask is not { } claim) return null;
        claimTask = null;
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claim);
        var response = await claim;
        if (response.grantedPack != null || !response.allowClientClaim) return response.grantedPack;
        // The backend leaves it to the game to find the pack for the final place.
        var rank = await AsyncCall.TryAllowRetry(
            () => Endless.GetVersionRank(viewedStatVersion), "Error_Title", "Error_NotSaved", AsyncCall.LoadingScreenType.PurchaseBlocker);
        return EndlessLeaderboardCard.GetPlacementItemID(rank.Result);
    }
}
