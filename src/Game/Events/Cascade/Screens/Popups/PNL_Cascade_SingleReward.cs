using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The one reward of a completed tier. A tap flies it into the hub; then the next tier's reward is shown, and the panel closes with "Confirm".</summary>
public sealed class PNL_Cascade_SingleReward : UIPanel_Validated
{
    const string Entry = "Cascade_Single_ENTRY", End = "Cascade_Single_END", New = "Cascade_Single_NEW";

    [NeedsAnimator(Parameters = [Entry, End, New])]
    public required Animator singleRewardAnimator;
    public required UI_RewardFlyout itemToAnimate;
    public required UILocLabelTextMesh header;

    /// <summary>Null once it has been tapped.</summary>
    Reward? waitingReward;
    CascadeEventRewardTier? nextTier;
    int playerCoinsBeforeReward;

    public static LocID Title => CascadeEventScriptable.Current.ByTarget<LocID>("Cascade_DiamondRewardTitle", "Cascade_PlaneRewardTitle");

    /// <param name="next">Null after the ladder's last tier.</param>
    public void SetUpPanel(CascadeEventRewardTier completed, CascadeEventRewardTier? next, int playerCoinsBeforePointsAwarded)
    {
        waitingReward = completed.rewards[0];
        nextTier = next;
        playerCoinsBeforeReward = playerCoinsBeforePointsAwarded;
        itemToAnimate.SetupFromItems(_withQuantifier: true, completed.rewards);
    }

    /// <summary>Brings the reward in, and lets the player tap it.</summary>
    public void ShowNormalEntryAnim()
    {
        if (UIPanelService.PanelIsLoaded(UIPanelIds.InteractionBlockerPanel)) UIPanelService.Hide(UIPanelIds.InteractionBlockerPanel);
        singleRewardAnimator.SetTrigger(Entry);
    }

    /// <summary>Leaves the input blocked: the hub's widget has more to show.</summary>
    public async Task UI_OnPanelClicked()
    {
        if (waitingReward is not { } reward) return;
        waitingReward = null;
        UIPanelService.Show(UIPanelIds.InteractionBlockerPanel);
        try { await ContinuePanelAnimations(reward); }
        finally { UI_ClosePopup_Confirm(); }
    }

    /// <summary>Brings in the reward of the next tier, which need not be a box.</summary>
    public async Task DoNewGiftboxAnimation(CascadeEventRewardTier rewardTier)
    {
        rewardTier.ShowOn(itemToAnimate);
        singleRewardAnimator.SetTrigger(New);
        await singleRewardAnimator.WaitAnimationCompleteAsync(Animator.Hash("Cascade_SingleReward_NewReward"));
    }

    protected override void OnTurnOn()
    {
        header.Set(Title);
        singleRewardAnimator.Rebind();
    }

    async Task ContinuePanelAnimations(Reward reward)
    {
        var flight = PNL_Cascade_MultipleReward.Fly(reward, itemToAnimate.Object, playerCoinsBeforeReward);
        singleRewardAnimator.SetTrigger(End);
        await flight;
        await singleRewardAnimator.WaitAnimationCompleteAsync(Animator.Hash("Cascade_SingleReward_End"));
        if (nextTier == null) return;
        await DoNewGiftboxAnimation(nextTier);
        Service.TryGet<HapticService>()?.MediumImpact();
    }
}
