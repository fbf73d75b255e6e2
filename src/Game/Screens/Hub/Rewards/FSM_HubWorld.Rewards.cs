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
