using Lumavale.Backend;
using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>The gift of the first short goal, and the popup of a new booster.</summary>
public static partial class FSM_HubWorld
{
    [FSMContructor]
    static void ConstructRewards(StateMachineConstructor root)
    {
        AddState(HubStates.ShortGoalsGift, _ => State_ShortGoalsGiftPanel_OnEnter(), () => uiPanelService.Hide(UIPanelIds.GiftBoxShortGoals));
        AddPopupStep(HubPopupStep.BoosterUnlocked, ShowUnlockedBooster);
    }

    /// <summary>
    /// Presents a prize over the main menu, as soon as the player is there, then waits for its claim. Until the player has taken it the hub shows nothing
    /// else of its own, its bars take no input, and no change of screens puts the prize away.
    /// </summary>
    /// <param name="state">One that is there for the prize, and does as well.</param>
    public static async Task PresentPrize(UIPanel prize, Task claim, string state = HubStates.MainMenu)
    {
        var (player, isOver) = (ServerService.User, new TaskCompletionSource());
        AddToWaitQueue(isOver.Task);
        try
        {
            await Wait.Until(() => InMainMenu || InHub && FSM.IsInState(state));
            await WaitForRewardFlyout();
            if (player != ServerService.User) return;
            await ShowUntilTaken(prize);
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claim);
        }
        finally { isOver.SetResult(); }
    }

    static async Task ShowUntilTaken(UIPanel prize)
    {
        memory.popupRuns++;
        prize.ignoreAutoHide = true;
        // Until the last of several: the coins of all may have come.
        using var counters = PNL_Currency.HoldCounters(lives: false);
        try
        {
            SetPanelsInteractable(false);
            await prize.ShowPopupAsync();
        }
        finally
        {
            prize.ignoreAutoHide = false;
            EndPopupRun();
        }
    }

    static void State_ShortGoalsGiftPanel_OnEnter()
    {
        string[] powerUps = [Match3BoosterService.BombBoosterId, Match3BoosterService.DiscoBombBoosterId, Match3BoosterService.RocketBoosterId];
        uiPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.GiftBoxShortGoals).SetRewardData(new()
        {
            RewardSource = "Short Goals Powerups",
            Rewards = [.. powerUps.Select(id => new Reward { ItemID = id, Amount = 3, Type = RewardType.Item })],
        });
        uiPanelService.Show(UIPanelIds.GiftBoxShortGoals);
    }

    static async Task<bool> ShowUnlockedBooster(HubPopupRun run)
    {
        var popup = PNL_BoosterUnlocked.Instance;
        popup.AttemptShowPanel();
        while (!popup.IsPanelClosed) await Wait.NextFrame();
        return false;
    }
}
