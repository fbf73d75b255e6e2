using Lumavale.LevelFlow;
using Lumavale.Screens.Level;
using Lumavale.Services;

namespace Lumavale.Screens.Hub;

// Steps of the hub's popup run for a player who returns from a level.
public static partial class FSM_HubWorld
{
    static BaseMatch3API Match3Api => Service.Get<IGameMatch3Service>().Match3Api;

    [FSMContructor]
    static void ConstructAfterLevel(StateMachineConstructor root)
    {
        AddPopupStep(HubPopupStep.RewardFlyouts, _ => WaitForRewardFlyout());
        AddPopupStep(HubPopupStep.OutOfLives, OfferLives);
        AddPopupStep(HubPopupStep.UnlockedPowerups, TakeUnlockedPowerupsFlag);
    }

    static bool IsRewardFlying => uiPanelService.GetPanels<PNL_Reward>().Any(reward => reward.IsAwaitingTrophyOrStarFlyout);

    static async Task<bool> WaitForRewardFlyout()
    {
        while (IsRewardFlying) await Wait.NextFrame();
        return false;
    }

    static async Task<bool> OfferLives(HubPopupRun run)
    {
        if (!FromMatch3 || Match3Api.PlayerData.Lives.HasLives) return false;
        FromMatch3 = false;
        AnalyticsParameterNames.uiInteraction.PreviousActionId = "from_match3";
        uiPanelService.Show(Match3PanelIDs.OutOfLives);
        await uiPanelService.WaitPanelDisabled(Match3PanelIDs.OutOfLives, run.Token);
        return true;
    }

    static bool TakeUnlockedPowerupsFlag()
    {
        if (Match3Api is not QVMatch3API { UnlockedPowerupsFlag: true } live) return false;
        live.UnlockedPowerupsFlag = false;
        return true;
    }
}
