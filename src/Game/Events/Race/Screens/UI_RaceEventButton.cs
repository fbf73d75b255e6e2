using Lumavale.Screens.Hub;
using static Lumavale.Events.IRaceEvent;

namespace Lumavale.Events;

/// <summary>The race on the hub: its state and the player's place. A level's points count here only when they have flown in.</summary>
public sealed class UI_RaceEventButton : Component, IRemoteEventButton, IHubGainButton
{
    const int TokensShown = 10;

    public required TimerDisplay timer;
    public required UILocLabelBase rankingLabel;
    public required SceneObject RankingContainer { get; set; }
    public required SceneObject notificationIcon;
    /// <summary>Turns the place over, and calls <see cref="RankingFirstTweenComplete"/> halfway.</summary>
    [NeedsAnimator(Parameters = ["RankChange"])]
    public required Animator rankingTween;
    [NeedsAnimator(Parameters = ["OnImpact"])]
    public required Animator widgetTween;
    public required ParticleSystem widgetFX;
    public required EventButtonGain Gain { get; set; }
    /// <summary>An animator whose only state brings the note out and takes it back.</summary>
    public required Animator Note { get; set; }
    public required UILocLabelBase NoteLabel { get; set; }
    public float rankAnimDelay = .5f, pointsRemainingDelay = .5f;
    /// <summary>Largest number of missing points that the player is told.</summary>
    public int minPointsRemainingCount = 100;

    int lastPoints, lastRank;

    public bool ShowEventButton => Race.EventState != EventStates.Disabled;

    public int GainOrder => 0;

    static RaceEventScriptable Race => RaceEventScriptable.Current;

    static int Rank => Race.AIBehaviour.GetPlayerRanking();

    public void Initialise()
    {
        ResetLastValues();
        Race.OnCompetitionStarted += ResetLastValues;
        // Loads the track's panel, so that it can note the standings before the first points come.
        UIPanel.UIPanelService.LoadOrGetPanel(Race.DownloadedTheme!.MainPanelID);
    }

    public void RefreshButtonEventState()
    {
        bool holdsGain = Race.Data.RacePoints > lastPoints;
        var state = Race.EventState;
        // Until the last points have flown in, the race seems to go on.
        if (holdsGain && state is EventStates.CanStart or EventStates.Claim or EventStates.Finished) state = EventStates.Active;
        notificationIcon.SetActive(state is EventStates.CanStart or EventStates.Claim or EventStates.Finished);
        RankingContainer.SetActive(state is EventStates.Active or EventStates.Claim);
        if (RankingContainer.ActiveSelf) rankingLabel.SetNumber((holdsGain ? Math.Max(lastRank, Rank) : Rank) + 1);
        if (state == EventStates.Active) timer.SetEndTime(Race.Data.EventEndDateTime, resetCompleted: true);
        else
        {
            LocID text =
                state == EventStates.CanStart ? "Start"
                : Race.HasWonEvent ? "Claim"
                : "Countdown_Finished";
            timer.SetTextDirectly(text);
        }
    }

    public Task PlayGains() => SetupRankOrShowPoints();

    public async Task SetupRankOrShowPoints()
    {
        int gained = Race.Data.RacePoints - lastPoints;
        int rank = Rank;
        bool hasRankedUp = rank < lastRank;
        ResetLastValues();
        if (gained <= 0) return;
        try
        {
            int landed = 0;
            EventManager.Fire(this, new RaceEvent_HubProgressAddStart());
            await Gain.Play(gained, TokensShown, () =>
            {
                landed++;
                ParticleHit(isFinal: landed == TokensShown);
            }, Race.LastLevelMultiplier);
            if (hasRankedUp) await ShowNewRank(rank);

            int missing = Race.CurrentGoal - Race.Data.RacePoints;
            if (missing < 1 || missing > minPointsRemainingCount) return;
            await Wait.Seconds(pointsRemainingDelay);
            await ShowNote("Race_PointsToGo", LocSubstring.Number(missing));
        }
        finally { RefreshButtonEventState(); }
    }

    public void UI_OpenRaceEvent()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        bool hasJoined = Race.EventState is EventStates.Claim or EventStates.Active or EventStates.Finished;
        FSM_HubWorld.FSM.ChangeState(hasJoined ? RaceEventFSMStates.Main : RaceEventFSMStates.Promo);
        UIButtonClickedEvent.Fire(this, FSM_HubWorld.MainMenuPanel.GetHubVariantName(), "hub_raceevent", includeEventInformation: true);
    }

    public void RankingFirstTweenComplete() => rankingLabel.SetNumber(Rank + 1);

    protected override void OnDestroy()
    {
        if (RealtimeEventService.Find<RaceEventScriptable>() is { } race) race.OnCompetitionStarted -= ResetLastValues;
    }

    void ResetLastValues()
    {
        lastPoints = Race.Data.RacePoints;
        lastRank = Race.Data.EventIsActive ? Rank : 0;
    }

    void ParticleHit(bool isFinal)
    {
        widgetTween.SetTrigger("OnImpact");
        if (isFinal)
        {
            widgetFX.Play();
            EventManager.Fire(this, new RaceEvent_HubProgressAddHitLast());
        }
        else EventManager.Fire(this, new RaceEvent_HubProgressAddHit());
    }

    async Task ShowNewRank(int rank)
    {
        await Wait.Seconds(rankAnimDelay);
        EventManager.Fire(this, new RaceEvent_HubRankChange());
        rankingTween.SetTrigger("RankChange");
        if (rank < 3) await ShowNote(rank switch { 0 => "Race_First", 1 => "Race_Second", _ => "Race_Third" });
        else await rankingTween.WaitAnimationCompleteAsync();
    }

    async Task ShowNote(LocID text, params LocSubstring[] numbers)
    {
        NoteLabel.Set(text, numbers);
        Note.Object.SetActive(true);
        EventManager.Fire(this, new RaceEvent_HubProgressUpdateWidgetAppear());
        try { await Note.WaitAnimationCompleteAsync(); }
        finally { Note.Object.SetActive(false); }
        EventManager.Fire(this, new RaceEvent_HubProgressUpdateWidgetRetract());
    }
}
