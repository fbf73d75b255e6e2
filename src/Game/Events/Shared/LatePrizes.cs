using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>
/// Prizes whose claim was refused, or cut off when the game ended, and which come when they are claimed again. They are shown when the hub's
/// popups are over, if need be after the next start.
/// </summary>
static class LatePrizes
{
    const string Note = "LatePrizes";

    static readonly MainThreadLock turn = new();

    /// <summary>The player's coins in prizes that are still to be shown.</summary>
    public static int Coins => IPrizePopup.CoinsIn(WaitingFor(ServerService.User).SelectMany(prize => prize.Rewards));

    /// <summary>Makes the hub present the prize, together with the others that have come by then. The player isn't told if the claim is refused again.</summary>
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

    /// <summary>Shows the prizes that wait, also from earlier runs; at most as many as the popup has room for.</summary>
    public static async Task PresentWaiting()
    {
        using var heldTurn = await turn.Lock("A late prize", logErrorOnLongWait: false);
        await Wait.Until(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups);
        var waiting = WaitingFor(ServerService.User);
        if (waiting.Count == 0) return;
        var popup = UIPanel.UIPanelService.GetPanel<PNL_Cascade_MultipleReward>(UIPanelIds.LatePrize);
        int count = waiting.Count;
        while (count > 1 && Rewards().Count > popup.rewardFlyouts.Count) count--;
        // These prizes are forgotten before they are shown, so that one that fails can't hold up the others.
        Keep(ServerService.User, waiting[count..]);
        popup.SetUpPanel(Rewards());
        await FSM_HubWorld.PresentPrize(popup, Task.CompletedTask);

        List<Reward> Rewards() => PNL_Cascade_MultipleReward.Collate(waiting.Take(count).SelectMany(prize => prize.Rewards));
    }

    static List<RewardData> WaitingFor(User player)
    {
        string prizes = player.ReadNote(Note);
        return prizes == "" ? [] : JsonHelper.Parse(prizes).To<List<RewardData>>()!;
    }

    static void Keep(User player, List<RewardData> prizes) => player.WriteNote(Note, JsonHelper.ToText(JsonHelper.ToNode(prizes)));
}
