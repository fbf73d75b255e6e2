using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Several rewards that the player has been granted, side by side. A tap flies them into the hub and closes the panel with "Confirm".</summary>
public sealed class PNL_Cascade_MultipleReward : UIPanel_Validated, IPrizePopup
{
    /// <summary>The slots, in the order in which they are filled.</summary>
    public List<UI_RewardFlyout> rewardFlyouts = [];
    public required UIGroup rewardCanvasGroup;
    public UILocLabelTextMesh? titleText;

    List<Reward> currentRewardsCollated = [];
    int playerCoinsBeforeSequence;
    bool isClaimed;

    public List<Reward> Rewards => currentRewardsCollated;

    [NotAuthored]
    public int CoinsBefore { get => playerCoinsBeforeSequence; set => playerCoinsBeforeSequence = value; }

    /// <summary>Adds up the rewards of each item, in the order of their first appearance. The given rewards stay as they are.</summary>
    public static List<Reward> Collate(IEnumerable<Reward> rewards) =>
        [.. rewards.GroupBy(line => line.ItemID)
            .Select(lines => new Reward { ItemID = lines.Key, Amount = lines.Sum(line => line.Amount), Type = lines.First().Type })];

    /// <param name="playerCoinsBeforePointsAwarded"><see cref="FSM_HubWorld.PresentPrize"/> finds this number itself.</param>
    /// <param name="title">Null to keep the title.</param>
    public void SetUpPanel(IReadOnlyList<Reward> rewards, int playerCoinsBeforePointsAwarded = 0, LocID? title = null)
    {
        if (rewards.Count == 0) throw new InvalidOperationException("Rewards not found for multiple rewards panel");
        foreach (var _ in rewards.Skip(rewardFlyouts.Count)) EngineLog.Error($"Have not provided support for over {rewardFlyouts.Count} rewards");
        currentRewardsCollated = [.. rewards];
        playerCoinsBeforeSequence = playerCoinsBeforePointsAwarded;
        isClaimed = false;
        rewardCanvasGroup.Opacity = 1;
        foreach (var (index, slot) in rewardFlyouts.Index())
        {
            slot.Object.SetActive(index < rewards.Count);
            if (index < rewards.Count) slot.SetupFromItems(_withQuantifier: true, rewards[index]);
        }
        if (title != null) titleText?.Set(title);
    }

    /// <summary>Flies the rewards into the hub. Input is blocked until they have landed.</summary>
    public async Task UI_OnPanelClicked()
    {
        if (isClaimed) return;
        isClaimed = true;
        UIPanelService.Show(UIPanelIds.InteractionBlockerPanel);
        try
        {
            rewardCanvasGroup.Opacity = 0;
            // This lowers the cascade's progress bar, not the counters.
            CascadeEventHubMenuRewardUIManager.Instance.SetCurrencyBarSortingLayer(CascadeEventHubMenuRewardUIManager.CurrencyBarLayers.belowRewardFlyoutLayer);
            var flights = Task.WhenAll(currentRewardsCollated.Zip(rewardFlyouts, (reward, slot) => Fly(reward, slot.Object, playerCoinsBeforeSequence)));
            await Wait.NextFrame();
            UI_ClosePopup_Confirm();
            await flights;
        }
        finally
        {
            if (UIPanelService.ActivePanels.Contains(PanelId)) UI_ClosePopup_Confirm();
            UIPanelService.Hide(UIPanelIds.InteractionBlockerPanel);
        }
    }

    protected override void OnShowCalled()
    {
        base.OnShowCalled();
        // The cascade has blocked the input while it played a gain, but this panel waits for a tap.
        if (UIPanelService.PanelIsLoaded(UIPanelIds.InteractionBlockerPanel)) UIPanelService.Hide(UIPanelIds.InteractionBlockerPanel);
    }

    /// <summary>Flies a reward from where a panel shows it to its place on the hub.</summary>
    internal static Task Fly(Reward reward, SceneObject shown, int coinsBefore) =>
        UIPanelService.GetPanel<PNL_HubWorld>(UIPanelIds.HubWorld).NewSystemShowFlyout(new(
            reward.ItemID, HubWorldFlyouts.FlyoutPositioningScheme.OverridePositions, reward.Amount, flyoutSize: HubWorldFlyouts.FlyoutSize.Custom,
            previousCash: coinsBefore,
            flyoutOverridePositionArgs: new(overridePositions: [shown], overrideLivesPosition: shown, overrideCurrencyPosition: shown),
            flyoutOverrideScalingArgs: new(shown.Scale, shown.Rect!.Size)));
}
