using System.Numerics;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;
using Lumavale.Tutorial;

namespace Lumavale.Events;

/// <summary>
/// The dove that brings the daily rush's news over the hub: new quests, the points of the last level, a better rank, a gift. It is there only while it
/// tells them. A tap skips all but the gift, and goes on to the hub's button under the finger.
/// </summary>
public sealed class PNL_DailyRush_MainMenu : UIPanel_Validated
{
    const string Idle = "ANIM_Daily_Rush_MainMenu_Idle", Skipping = "skip", Unlocked = "questsUnlockedStay", NewQuests = "newQuestsAvailable";
    const string Update = "update", QuestComplete = "questComplete", QuestCompleteWithArrow = "questCompleteWithArrow", Bonus = "bonus";
    const string UnlockedHide = "questsUnlockedHide";
    const float SecondsToRead = 4;

    [NeedsAnimator(Parameters = [Skipping, Unlocked, UnlockedHide, NewQuests, Update, QuestComplete, QuestCompleteWithArrow, Bonus])]
    public required Animator dailyRushAnimator;
    public required DailyRushGeneralBar progressBar;
    /// <summary>Seconds until the card has come in.</summary>
    public float ProgressBarDelay { get; set; } = .4f;
    /// <summary>Seconds that the bar takes to fill.</summary>
    public float progressBarLerpTime = 1;
    public required UIImage inProgressBackgroundImage;
    public required Picture inProgressBackgroundNormalSprite, inProgressBackgroundSuperSprite;
    public required UI_DailyRush_ScoreCard localPlayerScoreCard, otherPlayerScoreCard;

    /// <summary>Null while there is nothing to skip.</summary>
    CancellationTokenSource? cancelSource;
    int previousRank;

    static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    static PNL_NavigationBar NavigationBar => UIPanelService.GetPanel<PNL_NavigationBar>(UIPanelIds.HubNavBar);

    /// <summary>For a player's first day: the notice stays while the tutorial leads to the screen, and without a tutorial until it is read.</summary>
    public void ShowQuestsUnlocked()
    {
        Appear();
        dailyRushAnimator.SetTrigger(Unlocked);
        Service.TryGet<IFTUEService>()?.RunFTUE(FTUESectionId.DailyRush, runIfAlreadyCompleted: true, saveCoreDataOnComplete: true).Forget(ToString());
        NavigationBar.SetDailyRushTabHighlight(true);
        NavigationBar.SetDailyRushTabNotifier(true);
        HideAfterAnim().Forget(ToString());

        async Task HideAfterAnim()
        {
            double readTime = Time.Now + SecondsToRead;
            await Wait.Until(() => !FSM_HubWorld.InMainMenu || (Time.Now > readTime && Service.TryGet<IFTUEService>() is not { FTUEActive: true }));
            dailyRushAnimator.SetTrigger(UnlockedHide);
            await Wait.Until(() => !FSM_HubWorld.InMainMenu || dailyRushAnimator.StateHash == Animator.Hash(Idle));
            Leave();
        }
    }

    public async Task ShowNewQuests()
    {
        Appear();
        cancelSource = new();
        NavigationBar.SetDailyRushTabNotifier(true);
        try { await Play(NewQuests); }
        finally { Leave(); }
    }

    /// <summary>True when the weekly leaderboard should open now: on entering the top three, and after the day's first quest if no climb was shown.</summary>
    public async Task<bool> ShowPoints(DailyRushPointsAppliedEvent points)
    {
        Appear();
        cancelSource = new();
        try
        {
            var tiers = Rush.CurrentDailyRushSet!.SetItems;
            // The ranks in the points are tiers of the ladder, not places on the leaderboard.
            int tiersPassed = points.RankBefore + points.RanksGained;
            ShowQuest(tiers[points.RankBefore], showPrevious: points.RanksGained > 0);
            if (points.RanksGained == 0)
            {
                await Fill(points, Update);
                return false;
            }

            int rank = Rush.leaderboardData.CurrentRank;
            previousRank = DailyRushHub.RankInHub.LastRank; // -1 in a new week
            bool showsClimb = rank < previousRank && (tiersPassed > 1 || Rush.PlayerEventData.StartedEvents != 1);
            if (showsClimb) ShowRanks(own: previousRank, other: previousRank - 1);
            await Fill(points, showsClimb ? QuestCompleteWithArrow : QuestComplete);
            DailyRushHub.RankInHub.LastRank = rank;
            if (tiersPassed == 1 && !showsClimb) return true;

            // The second tier is the reward that follows the quest.
            if (points.RanksGained > 1) await PresentBonus(tiers[tiersPassed - 1]);
            if (Rush.CurrentTier is { } next)
            {
                ShowQuest(next, showPrevious: false);
                await Play(Update);
            }
            return rank < UI_DailyRush_Tab_Board.PodiumPlaces && previousRank >= UI_DailyRush_Tab_Board.PodiumPlaces;
        }
        finally { Leave(); }
    }

    /// <summary>Hurries whatever the dove is doing to its end, also what can't be skipped.</summary>
    public async Task UI_OnClicked()
    {
        dailyRushAnimator.Speed = 999;
        try { await Wait.Seconds(1); }
        finally { dailyRushAnimator.Speed = 1; }
    }

    // ---- Called by the animations ----

    public void ANIM_PlayerCardPositionUpdated() => ShowRanks(own: Rush.leaderboardData.CurrentRank, other: previousRank);

    public void CallNavMenuDailyRushImpactAnimation()
    {
        NavigationBar.PlayNavButtonSquidge(NavButtonType.DailyRush);
        EventManager.Fire(this, new DRProgressBarTrophyHitButtonEvent());
        Service.TryGet<HapticService>()?.LightImpact();
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed is { } pressed) Skip(pressed.Position);
    }

    void Appear()
    {
        UIPanelService.Show(PanelId);
        dailyRushAnimator.Rebind();
    }

    void Leave()
    {
        cancelSource = null;
        UIPanelService.Hide(PanelId);
    }

    void ShowQuest(DailyRushSetItem tier, bool showPrevious)
    {
        progressBar.SetUpBar(tier, showPrevious);
        inProgressBackgroundImage.Picture = tier.type == DailyRushSetItem.ItemType.Regular ? inProgressBackgroundNormalSprite : inProgressBackgroundSuperSprite;
    }

    /// <summary>Shows the player at rank <paramref name="own"/>, and at <paramref name="other"/> the rival who now has the player's old place.</summary>
    void ShowRanks(int own, int other)
    {
        var board = Rush.leaderboardData;
        var standings = board.GenerateLeaderboard(board.AverageLevelsPerDay);
        var rival = standings.entries[previousRank];
        localPlayerScoreCard.SetUpFakePlayer(standings.entries[standings.PlayerRank], own, seed: -1);
        otherPlayerScoreCard.SetUpFakePlayer(rival, other, board.GetFakePlayerSeed(rival.fakePlayerID));
    }

    async Task Fill(DailyRushPointsAppliedEvent points, string animation)
    {
        var playing = Play(animation);
        var skip = cancelSource!.Token;
        int pointsAfter = points.PointsBefore + points.PointsGained;
        progressBar.SetBarPoints(points.PointsBefore, points.PointsRequired);
        if (!await Wait.Seconds(ProgressBarDelay, skip).OrCancelled())
            await progressBar.LerpBarBetweenPoints(points.PointsBefore, pointsAfter, points.PointsRequired, progressBarLerpTime, skip).OrCancelled();
        await playing;
    }

    async Task Play(string animation)
    {
        if (cancelSource!.IsCancellationRequested) return;
        dailyRushAnimator.SetTrigger(animation);
        await Wait.Frames(2); // Until the trigger works, the animator is still idle.
        await dailyRushAnimator.WaitForStateAsync(Animator.Hash(Idle));
    }

    async Task PresentBonus(DailyRushSetItem bonus)
    {
        var parcel = Play(Bonus);
        // No tap skips the parcel, and taps that open its box skip nothing else.
        var skip = cancelSource;
        cancelSource = null;
        await parcel;
        var box = UIPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.DailyRushGiftbox);
        box.SetRewardData(bonus.ToRewardData());
        await FSM_HubWorld.PresentPrize(box, Rush.TakeParcel());
        cancelSource = skip;
    }

    void Skip(Vector2 tap)
    {
        if (cancelSource is not { IsCancellationRequested: false }) return;
        dailyRushAnimator.SetBool(Skipping, true); // the animation's remaining calls are dropped
        cancelSource.Cancel();
        PressIfInHub(tap).Forget(ToString());
    }

    [NotPatchable]
    static async Task PressIfInHub(Vector2 position)
    {
        await Wait.Frames(4); // The hub's popup run ends some frames after the skip.
        if (FSM_HubWorld.IsShowingHubWorldPopups || !FSM_HubWorld.InMainMenu) return;
        if (AutoplayExtensions.GetInteractableButtonAtPosition(position) is { } button && button.Object.GetAbove<PNL_HubWorld>() != null)
            AutoplayExtensions.TryPressButton(button, ignorePressable: true);
    }
}
