using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Prizes whose claim was refused, or cut off by the end of the game, and which come when they are asked for again.</summary>
static class LatePrizes
{
    static readonly MainThreadLock turn = new();

    /// <summary>Has the hub present the prize when its popups are over. A further refusal passes without a word to the player.</summary>
    public static async Task Present(RewardData? prize, Task claim)
    {
        var player = ServerService.User;
        await claim;
        if (prize is not { Rewards.Count: > 0 }) return;
        using var held = await turn.Lock("A late prize", logErrorOnLongWait: false);
        await Wait.Until(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups);
        if (player != ServerService.User) return;
        var popup = UIPanel.UIPanelService.GetPanel<PNL_Cascade_MultipleReward>(UIPanelIds.LatePrize);
        popup.SetUpPanel(PNL_Cascade_MultipleReward.Collate(prize.Rewards));
        await FSM_HubWorld.PresentPrize(popup, claim);
    }
}
