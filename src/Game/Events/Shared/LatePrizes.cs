using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Prizes whose claim was refused, or cut off by the end of the game, and which come when they are asked for again.</summary>
static class LatePrizes
{
    static readonly MainThreadLock turn = new();

    /// <summary>They have come, and wait for the hub's popups to be over.</summary>
    static readonly List<(User Player, RewardData Prize)> waiting = [];

    /// <summary>Has the hub present the prize when its popups are over, together with the others that have come by then. A further refusal passes without a word to the player.</summary>
    public static async Task Present(RewardData? prize, Task claim)
    {
        var player = ServerService.User;
        await claim;
        if (prize is not { Rewards.Count: > 0 }) return;
        waiting.Add((player, prize));
        using var held = await turn.Lock("A late prize", logErrorOnLongWait: false);
        await Wait.Until(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups);
        waiting.RemoveAll(each => each.Player != ServerService.User);
        if (waiting.Count == 0) return;
        var popup = UIPanel.UIPanelService.GetPanel<PNL_Cascade_MultipleReward>(UIPanelIds.LatePrize);
        int count = waiting.Count;
        while (count > 1 && Rewards().Count > popup.rewardFlyouts.Count) count--;
        var rewards = Rewards();
        // Whatever becomes of them, they hold up no other.
        waiting.RemoveRange(0, count);
        popup.SetUpPanel(rewards);
        await FSM_HubWorld.PresentPrize(popup, claim);

        List<Reward> Rewards() => PNL_Cascade_MultipleReward.Collate(waiting.Take(count).SelectMany(each => each.Prize.Rewards));
    }

    [BeforeFirstScene]
    static void Begin() => waiting.Clear();
}
