using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>
/// The cascade on the hub: locked, running or finished. It keeps a won level's points back until the hub has time for them, then plays them
/// into its bar and presents the tiers that they have completed.
/// </summary>
public sealed partial class CascadeEventHubMenuRewardUIManager : Component, IHubWidget
{
    /// <summary>All that is seen; off outside the cascade's days.</summary>
    public required SceneObject Content { get; set; }
    public SceneObject[] lockedContent = [], finishedContent = [], unlockedContent = [];
    public required CascadeEventProgressBar progressBar;
    public UIImage[] TargetIcons { get; set; } = [];
    public UI_LockedEventButton? LockedButton { get; set; }
    public TweenAnimator[] lockedTweens = [];

    /// <summary>The gain that waits to be played.</summary>
    CascadePointsAppliedEvent? appliedData;
    IDisposable? counters;

    /// <summary>Set on the first visit to the hub.</summary>
    public static CascadeEventHubMenuRewardUIManager Instance { get; private set; } = null!;

    /// <summary>True while a gain waits to be played. A gain of another cascade or another player doesn't count: their record has other points.</summary>
    public bool WaitingToPlayAnimations => appliedData is { } gain && CascadeEventScriptable.Running?.TypedPlayerEventData.EventPoints == gain.PointsAfter;

    static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>True when the waiting gain has completed this tier, which must be one that is reached.</summary>
    public bool WillPresent(CascadeEventRewardTier tier) => WaitingToPlayAnimations && tier.requiredPointsCumulative > appliedData!.Value.PointsBefore;

    public void RefreshEventState()
    {
        var cascade = RealtimeEventService.Find<CascadeEventScriptable>();
        // A cascade that is about to be announced mustn't read "Finished" before that.
        Content.SetActive(cascade?.HubTarget != null && !cascade.CanStartEvent());
        LockedButton?.Object.SetActive(false);
        if (cascade?.HubTarget is not { } target) return;
        var looks = cascade.GetEventData(target);
        foreach (var icon in TargetIcons) icon.Picture = looks.eventIcon;
        LockedButton?.Setup(cascade.requiredLevel + 1, looks.eventName, cascade is { IsEventLocked: true, IsRunning: false });
        Show(
            cascade.IsRunning ? unlockedContent
            : cascade.IsEventLocked ? lockedContent
            : finishedContent);
        if (cascade.IsRunning)
            progressBar.SetupUI(cascade, WaitingToPlayAnimations ? appliedData!.Value.PointsBefore : cascade.TypedPlayerEventData.EventPoints);
    }

    public void UI_Cascade()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        if (CascadeEventScriptable.Running is { } cascade) Panels.Show(cascade.EventAllRewardsPopup);
        else if (CascadeEventScriptable.Current.IsEventLocked) LockedPressed();
    }

    public void LockedPressed()
    {
        EventManager.Fire(this, new LockShakeEvent());
        foreach (var tween in lockedTweens) tween.Play();
    }

    protected override void OnCreate()
    {
        Instance = this;
        LockedButton?.Get<UIButton>()!.OnClick.Add(LockedPressed);
        EventManager.Listen<CascadePointsAppliedEvent>((_, gain) => SetUpRewards(gain));
    }

    [FSMContructor]
    static void JoinTheHub(StateMachineConstructor root)
    {
        FSM_HubWorld.AddPopupStep(HubPopupStep.NoteCascadeEvent, run =>
        {
            run.NewCascadeEvent = RealtimeEventService.Find<CascadeEventScriptable>()?.PlayerEventData.EventIsActive == false;
            return Task.FromResult(false);
        });
        FSM_HubWorld.AddPopupStep(HubPopupStep.CascadeRewards, async _ =>
        {
            while (Panels.ActivePanels.Contains(UIPanelIds.CascadeSingleReward) || Panels.ActivePanels.Contains(UIPanelIds.CascadeMultipleReward))
                await Wait.NextFrame();
            return false;
        });
    }

    void Show(SceneObject[] look)
    {
        foreach (var part in lockedContent.Concat(finishedContent).Concat(unlockedContent)) part.SetActive(look.Contains(part));
    }
}
