using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>What the hub's states of a <see cref="ContestEvent{TPlayerData, TSchedule, TTheme}"/> have in common.</summary>
public static class ContestStates
{
    static UIPanelService Panels => UIPanel.UIPanelService;

    /// <summary>Adds a state that shows a panel of the downloaded theme for as long as it lasts. Without a theme, it leads back to the main menu.</summary>
    /// <param name="isAlone">True when all other panels are hidden.</param>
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

    /// <summary>Claims a prize and shows it in its box, over the hub's present state or the main menu. False when the claim has failed.</summary>
    public static Task<bool> PresentPrize(PanelID giftBox, RewardData prize, Func<Task> claim)
    {
        var box = Panels.GetPanel<PNL_GiftBoxOpen>(giftBox);
        box.SetRewardData(prize);
        Panels.Show(UIPanelTags.HubWorld);
        Panels.Show(UIPanelIds.Currency);
        return FSM_HubWorld.PresentPrize(box, claim(), FSM_HubWorld.FSM.CurrentState!.Name);
    }

    /// <summary>Asks the hub for a state. Always returns true, because the event has then taken the screen.</summary>
    public static bool Request(object sender, string state)
    {
        EventManager.Fire(sender, new EventParams.HubWorld.ChangeState(state));
        return true;
    }
}
