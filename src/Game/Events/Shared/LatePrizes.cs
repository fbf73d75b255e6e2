using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>
/// Prizes whose claim was refused, or cut off by the end of the game, and which come when they are asked for again. What has come waits for the hub's
/// popups to be over, if need be until the next start.
/// </summary>
static class LatePrizes
{
    const string Note = "LatePrizes";

    static readonly MainThreadLock turn = new();

    /// <summary>Of the player, in all that has come and still waits.</summary>
    public static int Coins => IPrizePopup.CoinsIn(WaitingFor(ServerService.User).SelectMany(prize => prize.Rewards));

    /// <summary>Has the hub present the prize, together with the others that have come by then. A further refusal passes without a word to the player.</summary>
    public static async Task Present(RewardData? prize, Task claim)
    {
        var player = ServerService.User;
        FSM_HubWorld.HoldCoinsFor(claim).Forget(nameof(LatePrizes));
        await claim;
        if (prize is not { Rewards.Count: > 0 }) return;
        Keep(player, [.. WaitingFor(player), prize]);
        PNL_Currency.Refresh();
        await PresentWaiting();
    }

    /// <summary>Those that have come, also in an earlier run.</summary>
    public static async Task PresentWaiting()
    {
        using var held = await turn.Lock("A late prize", logErrorOnLongWait: false);
        await Wait.Until(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups);
        var waiting = WaitingFor(ServerService.User);
        if (waiting.Count == 0) return;
        var popup = UIPanel.UIPanelService.GetPanel<PNL_Cascade_MultipleReward>(UIPanelIds.LatePrize);
        int count = waiting.Count;
        while (count > 1 && Rewards().Count > popup.rewardFlyouts.Count) count--;
        // Whatever becomes of them, they hold up no other.
        Keep(ServerService.User, waiting[count..]);
        popup.SetUpPanel(Rewards());
        await FSM_HubWorld.PresentPrize(popup, Task.CompletedTask);

        List<Reward> Rewards() => PNL_Cascade_MultipleReward.Collate(waiting.Take(count).SelectMany(prize => prize.Rewards));
    }

    static List<RewardData> WaitingFor(User player) => player.ReadNote(Note) is not "" and var prizes ? JsonHelper.Parse(prizes).To<List<RewardData>>()! : [];

    static void Keep(User player, List<RewardData> prizes) => player.WriteNote(Note, JsonHelper.ToText(JsonHelper.ToNode(prizes)));
}
