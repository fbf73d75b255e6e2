using System.Numerics;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The week's leaderboard: three dovecotes for the best, and below them a row for everybody else. A player who has risen since the last visit is shown climbing.</summary>
public sealed class UI_DailyRush_Tab_Leaderboard : UI_DailyRush_Tab_Board
{
    /// <summary>How long the player's row is seen before it leaves for the podium.</summary>
    const float SecondsInRow = .5f;

    /// <summary>Middle of the list's first row, in rows from the top.</summary>
    const float FirstRow = .6f;

    const string LastSeenKey = "LastSeenDailyRushLeaderboard";

    public required UI_DailyRush_ScoreCard[] PodiumCards { get; set; }
    public required UI_DailyRush_ScoreCard scoreCardTemplate;
    public required UIScroll scrollview;
    public required Tooltip tooltipObj;
    /// <summary>The player's row in the list, and its copy that stays at the foot while the row lies further down.</summary>
    public required UI_DailyRush_ScoreCard spawnedPlayerCard, playerScoreCard;
    public float RowHeight { get; set; } = 144;
    public float BottomPadding { get; set; } = 60;
    public float positionChangeTime = 2;
    public Curve positionChangeCurve = Curve.Linear(0, 0, 1, 1), scaleChangeCurve = Curve.Constant(1);

    /// <summary>One row for each rank. The rows of the player and of the ranks on the podium are switched off.</summary>
    readonly List<UI_DailyRush_ScoreCard> rivalCards = [];
    CancellationTokenSource showing = new();

    protected override BaseDailyRushLeaderboardData Board => Rush.leaderboardData;

    protected override void ShowBoard()
    {
        showing.Cancel();
        showing = new();
        claimObject.SetActive(false);
        tooltipObj.Object.SetActive(false);
        GenerateLeaderboard(showing.Token).Forget(ToString());
        if (Preferences.GetInt(LastSeenKey, -1) >= Board.CurrentActiveLeaderboardID) return;
        Preferences.Set(LastSeenKey, Board.CurrentActiveLeaderboardID);
        Report("claim_pressed"); // Analytics knows the first look at a new leaderboard by this name.
    }

    /// <summary>Shows the podium's tooltip, from its first frame.</summary>
    public void UI_ToolTipBlocker()
    {
        tooltipObj.Object.SetActive(false);
        tooltipObj.Show();
    }

    public void UI_TooltipShown() => EventManager.Fire(this, new TooltipOpenedEvent());

    public void UI_PlayHaptic() => Service.TryGet<HapticService>()?.LightImpact();

    protected override Task Present(LeaderboardReward prize, Task claim)
    {
        if (prize.placement == 0)
        {
            var box = UIPanel.UIPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.DailyRushLeaderboard1stPlaceReward);
            box.SetRewardData(prize.reward);
            return FSM_HubWorld.PresentPrize(box, claim);
        }
        var rewards = UIPanel.UIPanelService.GetPanel<PNL_Cascade_MultipleReward>(UIPanelIds.DailyRushLeaderboardReward);
        rewards.SetUpPanel(prize.reward.Rewards);
        return FSM_HubWorld.PresentPrize(rewards, claim);
    }

    protected override void OnLateUpdate()
    {
        bool isListFree = scrollview.Enabled && !claimObject.ActiveSelf;
        bool isRowBelow = spawnedPlayerCard.Object.ActiveSelf && spawnedPlayerCard.Object.Position.Y < playerScoreCard.Object.Position.Y;
        playerScoreCard.Object.SetActive(isListFree && isRowBelow);
    }

    protected override void OnDisable() => showing.Cancel();

    async Task GenerateLeaderboard(CancellationToken token)
    {
        var standings = ReadStandings();
        int rank = standings.PlayerRank;
        int previousRank = DailyRushHub.RankOnBoard.LastRank;
        bool hasEnded = Board.LeaderboardHasReset;
        DailyRushHub.RankOnBoard.LastRank = rank;
        LayOut(standings);
        ClaimIfEnded();

        if (rank >= previousRank) PodiumCards.ElementAtOrDefault(rank)?.PodiumActivate();
        else if (await Climb().OrCancelled())
        {
            // The player has opened another page. While a prize waits, this page isn't built anew, so it must show the end of the climb.
            if (!HasPrize) return;
            LayOut(standings);
        }
        if (!hasEnded) return;
        // The button is shown without a prize, too. A press then only tells analytics.
        claimObject.SetActive(true);
        Report("claim_shown"); // for a prize this is the second report; ClaimIfEnded makes the first

        Task Climb() => previousRank < PodiumPlaces ? ChangePodiumPlace(standings, previousRank, token) : ChangePlayerPosition(standings, previousRank, token);
    }

    void LayOut(LeaderboardData standings)
    {
        foreach (var (rank, entry) in standings.entries.Index())
        {
            if (rank == rivalCards.Count) rivalCards.Add(scoreCardTemplate.Object.Instantiate(scrollview.Content.Object).Get<UI_DailyRush_ScoreCard>()!);
            rivalCards[rank].Object.SetActive(rank >= PodiumPlaces && !entry.isPlayer);
            Fill(rivalCards[rank], entry, rank);
            Place(rivalCards[rank], rank);
        }
        int own = standings.PlayerRank;
        FillPodium(standings, own);
        Fill(playerScoreCard, standings.entries[own], own);
        Fill(spawnedPlayerCard, standings.entries[own], own);
        Place(spawnedPlayerCard, own);
        spawnedPlayerCard.Object.SetActive(own >= PodiumPlaces);
        spawnedPlayerCard.Object.SiblingIndex = rivalCards.Count;
        spawnedPlayerCard.Object.LocalScale = Vector2.One;
        playerScoreCard.OnClick = ScrollToPlayer;
        scrollview.Enabled = true;
        scrollview.StopMovement();
        scrollview.Content.SizeDelta = new Vector2(0, (standings.entries.Count - PodiumPlaces) * RowHeight + BottomPadding);
        scrollview.Content.AnchoredPosition = default;
        UILayout.Now();
    }

    /// <param name="playerRank">Where the player is seen: the old place, until they arrive at the new one.</param>
    void FillPodium(LeaderboardData standings, int playerRank)
    {
        var entries = standings.entries.FindAll(entry => !entry.isPlayer);
        entries.Insert(playerRank, standings.entries[standings.PlayerRank]);
        foreach (var (rank, card) in PodiumCards.Index()) Fill(card, entries[rank], rank);
    }

    void ArriveOnPodium(LeaderboardData standings)
    {
        FillPodium(standings, standings.PlayerRank);
        PodiumCards[standings.PlayerRank].PodiumPlayerRankUp();
    }

    async Task ChangePodiumPlace(LeaderboardData standings, int oldRank, CancellationToken token)
    {
        FillPodium(standings, oldRank);
        EventManager.Fire(this, new DRLBPlankLiftEvent());
        PodiumCards[oldRank].PodiumDeactivate();
        await Wait.Seconds(.5f, token);
        ArriveOnPodium(standings);
    }

    /// <summary>Moves the player's row up, and the rivals whom it passes one row down. If it goes to the podium, it flies there first, and the rivals close the gap.</summary>
    async Task ChangePlayerPosition(LeaderboardData standings, int oldRank, CancellationToken token)
    {
        var card = spawnedPlayerCard;
        int shownRank = oldRank;
        int newRank = standings.PlayerRank;
        bool reachesPodium = newRank < PodiumPlaces;
        FillPodium(standings, oldRank);
        scrollview.Enabled = false;
        card.Object.SetActive(true);
        card.ShowRank(oldRank);
        Move(0);
        EventManager.Fire(this, new DRLBPlankLiftEvent());
        if (reachesPodium)
        {
            await Wait.Seconds(SecondsInRow, token);
            await card.PlayCardMoveToTop3Anim(token);
            card.Object.SetActive(false);
            await PodiumCards[newRank].PlayPodiumFlyout(card.Object.Position, token);
            ArriveOnPodium(standings);
        }
        for (float timeShare = 0; timeShare < 1; timeShare += Time.Delta / positionChangeTime)
        {
            float rank = Move(Math.Clamp(positionChangeCurve.Evaluate(timeShare), 0, 1));
            card.Object.LocalScale = new Vector2(scaleChangeCurve.Evaluate(timeShare));
            if (MathF.Round(rank) < shownRank)
            {
                shownRank = (int)MathF.Round(rank);
                card.RankUp(shownRank);
            }
            await Wait.NextFrame(token);
        }
        Move(1);
        card.Object.LocalScale = Vector2.One;
        if (!reachesPodium)
        {
            card.ShowRank(newRank);
            card.PlayCardRankUpAnim();
        }
        scrollview.Enabled = true;

        float Move(float share)
        {
            for (int passed = newRank + 1; passed <= oldRank; passed++)
            {
                Place(rivalCards[passed], passed - 1 + share);
                rivalCards[passed].ShowRank((int)MathF.Round(passed - 1 + share));
            }
            float rank = float.Lerp(oldRank, reachesPodium ? oldRank : newRank, share);
            Place(card, rank);
            ScrollToPlayer();
            return rank;
        }
    }

    void Place(UI_DailyRush_ScoreCard card, float rank) => card.Object.Rect!.AnchoredPosition = new Vector2(0, -(rank - PodiumPlaces + FirstRow) * RowHeight);

    void ScrollToPlayer() => scrollview.CenterScrollElement(spawnedPlayerCard.Object.Rect!);
}
