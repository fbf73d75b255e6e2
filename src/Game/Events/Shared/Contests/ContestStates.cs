using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>What the hub's states of a <see cref="ContestEvent{TPlayerData, TSchedule, TTheme}"/> have in common.</summary>
public static class ContestStates
{
    static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>Adds a state that shows a panel of the downloaded theme for as long as it lasts. Without one, it leads back to the main menu.</summary>
    /// <param name="isAlone">All other panels go.</param>
    public static void AddPanelState(string name, Func<PanelID?> panelOfTheme, bool isAlone)
    {
        PanelID? openedPanel = null;
        FSM_HubWorld.AddState(name, _ =>
        {
            openedPanel = panelOfTheme();
            if (openedPanel is not { } panel)
            {
                FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
                return;
            }
            if (isAlone) Panels.HideAll();
            Panels.GetPanel(panel).ShowPopup();
        }, () =>
        {
            if (openedPanel is { } panel) Panels.Hide(panel);
        });
        FSM_HubWorld.FSM.AddTransition(HubStates.MainMenu, name).AddTransition(name, HubStates.MainMenu);
    }

    /// <summary>Presents a prize over the hub while its claim is on its way. False when the claim has failed; the player has been told.</summary>
    public static async Task<bool> PresentPrize(PanelID giftBox, RewardData prize, Func<Task> claim)
    {
        foreach (var bar in (PanelID[])[UIPanelIds.HubNavBar, UIPanelIds.HubWorld, UIPanelIds.Currency]) Panels.Show(bar);
        var box = Panels.GetPanel<PNL_GiftBoxOpen>(giftBox);
        (box.rewardData, box.CoinsBeforeClaim) = (prize, ServerService.User.Currency.Coins);
        var claiming = claim();
        await box.ShowPopupAsync();
        try
        {
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, claiming);
            return true;
        }
        catch (Exception error)
        {
            await FSM_HubWorld.TellFailure(error, "Claiming a prize");
            return false;
        }
    }

    /// <summary>Asks the hub for a state, and answers that the screen is taken.</summary>
    public static bool Request(object sender, string state)
    {
        EventManager.Fire(sender, new EventParams.HubWorld.ChangeState(state));
        return true;
    }
}
