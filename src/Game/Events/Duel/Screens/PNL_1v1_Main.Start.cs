using System.Numerics;
using Lumavale.LevelFlow;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The start of a duel: the lives are given, and an opponent is found.</summary>
public sealed partial class PNL_1v1_Main
{
    public SceneObject[] opponentSearchingObjects = [], heartAnimationObjects = [];

    /// <summary>Start and end of the heart's flight, which leads over the middle of the screen.</summary>
    public required SceneObject lifeStartPosition, livesTargetPos;
    public required UILocLabelBase heartsTimer;
    [NeedsAnimator(Parameters = ["OnImpact"])]
    public required Animator livesAnimator;
    /// <summary>Share of the flight that passes in a second, and share for which the heart rests in the middle.</summary>
    public float lifeFlyoutSpeed = .25f, lifeFlyoutPausePercentage = .2f;
    public required Curve LifeMovementCurve { get; set; }
    public required Curve LifeScaleCurve { get; set; }
    public float heartEndDelay = .8f;

    /// <summary>Seconds: the start of the countdown; the shortest and the longest search.</summary>
    public float displayedMaxWaitTime = 10, minWaitTime = 3, maxWaitTime = 6;
    /// <summary>Seconds for which each candidate is seen.</summary>
    public float aiChangeFrequency = .25f;
    public required UILocLabelBase opponentSearchingTimeLabel;
    /// <summary>The large face, which changes while the search lasts.</summary>
    public required PF_Avatar Candidate { get; set; }
    public required UILocLabelBase CandidateName { get; set; }
    [NeedsAnimator(Parameters = ["Found"])]
    public required Animator opponentTweenShow;

    public void UI_Start()
    {
        UIButtonClickedEvent.Fire(this, "VersusPromo", "Start", includeEventInformation: true);
        if (Duel.EventState != IVersusEvent.EventStates.CanStart || !TryBeginDuel())
        {
            UI_Close();
            return;
        }
        ShowStartAnimation(Duel.StartVersusEvent()).Forget(Name);
    }

    static bool TryBeginDuel()
    {
        if (Duel.Data.EventIsActive) Duel.NextCompetition(start: true);
        else Duel.WithOneSave(() => Duel.TryStartEvent());
        return Duel.Data.EventIsActive;
    }

    /// <summary>Shows the lives and the search for an opponent. If the lives don't come, the duel starts without them.</summary>
    async Task ShowStartAnimation(Task start)
    {
        try
        {
            if (!Duel.grantStartReward) start.Forget("The start of a duel");
            else if (await FSM_HubWorld.HasCome(start, "The lives of a duel", "Duel_NoLives")) await ShowLifeGainAnimation();
            await RunOpponentSearch();
        }
        finally { ShowState(); }
    }

    async Task ShowLifeGainAnimation()
    {
        ShowOnly(heartAnimationObjects);
        heartsTimer.SetTextDirectly("");
        int minutes = Duel.CurrentSegmentInfo.CompetitionDuration;
        // The heart belongs to the currency bar. Everything else on the bar is hidden.
        UIPanelService.Show(UIPanelIds.Currency);
        PNL_Currency.ToggleVisibleCurrencies(default);
        try
        {
            await PNL_Currency.Instance.ShowLivesGain(
                isInfinite: true, minutes, livesTargetPos.Position, lifeStartPosition.Position, lifeFlyoutSpeed, LivesUpdate);
            livesAnimator.SetTrigger("OnImpact");
            var left = Service.Get<GameSpecificMatch3Service>().Match3Api.PlayerData.Lives.InfiniteLivesTimeRemaining;
            heartsTimer.Set("Countdown_Clock", [PNL_Currency.FormatInfiniteLivesTime(left > TimeSpan.Zero ? left : TimeSpan.FromMinutes(minutes))]);
            await Wait.Seconds(heartEndDelay);
        }
        finally
        {
            await UIPanelService.Hide(UIPanelIds.Currency)!.WaitClosed();
            PNL_Currency.ShowAllCurrencies();
        }
    }

    void LivesUpdate(float time, SceneObject flyout, Vector2 start, Vector2 end)
    {
        // Each leg ends half a pause early, so the heart rests longer in the middle, and also at the end.
        float leg = .5f - lifeFlyoutPausePercentage;
        float secondLegStart = .5f + lifeFlyoutPausePercentage / 2;
        flyout.Position = time <= secondLegStart
            ? Vector2.Lerp(start, Object.Position, Way(time))
            : Vector2.Lerp(Object.Position, end, Way(time - secondLegStart));
        flyout.Child(0).LocalScale = new Vector2(LifeScaleCurve.Evaluate(time));

        float Way(float passed) => Math.Clamp(LifeMovementCurve.Evaluate(passed / leg), 0, 1);
    }

    async Task RunOpponentSearch()
    {
        ShowOnly(opponentSearchingObjects);
        EventManager.Fire(this, new VersusEvent_OpponentSearchStart());
        float searchSeconds = Chance.Range(minWaitTime, maxWaitTime);
        for (float elapsed = 0; elapsed < searchSeconds; elapsed += aiChangeFrequency)
        {
            ShowCandidate(Chance.Range(int.MinValue, int.MaxValue));
            opponentSearchingTimeLabel.Set("Duel_Searching", [LocSubstring.Number((int)MathF.Ceiling(displayedMaxWaitTime - elapsed))]);
            await Wait.Seconds(aiChangeFrequency);
        }
        ShowCandidate(Duel.FakePlayerSeed);
        opponentSearchingTimeLabel.Set("Duel_Found");
        Service.TryGet<HapticService>()?.MediumImpact();
        EventManager.Fire(this, new VersusEvent_OpponentSearchEnd());
        opponentTweenShow.SetTrigger("Found");
        await opponentTweenShow.WaitAnimationCompleteAsync();
    }

    void ShowCandidate(int seed)
    {
        Candidate.ShowRival(seed);
        CandidateName.SetTextDirectly(RandomNameGenerator.GetRandomNameNew(seed));
    }
}
