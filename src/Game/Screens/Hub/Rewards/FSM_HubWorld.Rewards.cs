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
    /// Presents a prize over the hub, then waits for its claim. A screen makes way for the main menu, which shows nothing of its own until both are
    /// over; a state that is there for the prize stays.
    /// </summary>
    public static async Task PresentPrize(UIPanel prize, Task claim)
    {
        var isOver = new TaskCompletionSource();
        AddToWaitQueue(isOver.Task);
        try
        {
            if (leftByBackKey.ContainsKey(FSM.CurrentState!.Name)) FSM.ChangeState(HubStates.MainMenu);
            if (!InMainMenu)
            {
                uiPanelService.Show(UIPanelTags.HubWorld);
                uiPanelService.Show(UIPanelIds.Currency);
            }
            await prize.ShowPopupAsync();
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claim);
        }
        finally { isOver.SetResult(); }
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
