using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Screens.Hub;

/// <summary>The states that each show one screen or popup.</summary>
public static partial class FSM_HubWorld
{
    static void AddPanelStates()
    {
        AddPanelState(HubStates.Settings, UIPanelIds.Settings, UIPanelIds.HubWorld, UIPanelIds.Currency);
        AddPanelState(HubStates.DailyRush, UIPanelIds.DailyRush, UIPanelIds.HubWorld, UIPanelIds.Currency);
        AddPanelState(HubStates.VenueList, UIPanelIds.VenueList, UIPanelIds.HubWorld, UIPanelIds.Currency);
        AddPanelState(HubStates.Store, UIPanelIds.Store, UIPanelIds.HubWorld, UIPanelIds.Currency);
        AddPanelState(HubStates.Mailbox, UIPanelIds.Mailbox);
        AddPanelState(HubStates.OutOfLives, UIPopupIds.PopupNotEnoughLives);
        AddPanelState(HubStates.OutOfLevels, UIPanelIds.OutOfLevels);
        AddPanelState(HubStates.DailyRushGift, UIPanelIds.DailyRushGiftbox);
        AddPanelState(HubStates.MeetGuide, UIPanelIds.MeetGuide, UIPanelIds.Currency, UIPanelIds.HubNavBar);
        AddState(HubStates.TaskList, _ => State_TaskList_OnEnter(), () => uiPanelService.Hide(UIPanelIds.TaskList));
        AddState(HubStates.NotEnoughStars, _ => NotEnoughStarsPopup.ShowPopup(), () => NotEnoughStarsPopup.UI_ClosePopup_Confirm());
        AddState(HubStates.EndlessOffer, _ => uiPanelService.Show(UIPanelIds.EndlessOfferPanel), State_EndlessOffer_OnExit);
        AddAsyncState(HubStates.HubPopup, () => ShowPopupAndReturn(memory.genericOpenPanelID));
        AddAsyncState(HubStates.HubWorldPregame, State_PreGame_OnEnter, State_PreGame_OnExit);
        AddAsyncState(HubStates.SwitchUserAccount, State_SwitchUserAccount_OnEnter);
    }

    static UIPanel NotEnoughStarsPopup => uiPanelService.GetPanel(UIPopupIds.PopupNotEnoughStars);

    /// <summary>Adds a state that shows one panel for as long as it lasts.</summary>
    /// <param name="hidden">Panels to hide meanwhile. The main menu shows them again.</param>
    public static void AddPanelState(string name, PanelID panel, params PanelID[] hidden) => AddState(name, _ =>
    {
        uiPanelService.Show(panel);
        foreach (var other in hidden) uiPanelService.Hide(other);
    }, () => uiPanelService.Hide(panel));

    static void State_TaskList_OnEnter()
    {
        RequireVenue();
        uiPanelService.Show(UIPanelTags.HubWorld);
        uiPanelService.Show(UIPanelIds.TaskList);
        uiPanelService.Show(UIPanelIds.Currency);
    }

    static void State_EndlessOffer_OnExit()
    {
        memory.hasSeenEndlessOfferThisSession = true;
        uiPanelService.Hide(UIPanelIds.EndlessOfferPanel);
    }

    static async Task ShowPopupAndReturn(PanelID panel)
    {
        var state = FSM.CurrentState;
        await uiPanelService.GetPanel(panel).ShowPopupAsync();
        if (InHub && FSM.IsInState(state)) FSM.ChangeState(HubStates.MainMenu);
    }

    /// <summary>
    /// Opens the card of the next level, which <see cref="FSM_Match3"/> shows while the game is still in the hub. A booster that the level unlocks is
    /// announced before, as the player may have come here without the main menu's popups.
    /// </summary>
    static async Task State_PreGame_OnEnter()
    {
        await RunPopupStep(HubPopupStep.BoosterUnlocked, new HubPopupRun(CancellationToken.None));
        if (!FSM.IsInState(HubStates.HubWorldPregame)) return;
        if (PNL_HubWorld.NextLevel != null) FSM_Match3.OpenPregame();
        else if (ServerService.ServerConfig.endlessModeRequireUpdate) await ShowPopupAndReturn(UIPanelIds.EndlessContentUpdate);
        else FSM.ChangeState(HubStates.OutOfLevels);
    }

    static void State_PreGame_OnExit()
    {
        if (uiPanelService.ActivePanels.Contains(Match3PanelIDs.PlayPanel)) uiPanelService.Hide(Match3PanelIDs.PlayPanel);
    }

    static async Task State_SwitchUserAccount_OnEnter()
    {
        // Offers after a level, and a prize on the screen, were for the player who has just signed out.
        FromMatch3 = false;
        memory.shownPrize?.UI_ClosePopup_Cancel();
        await Service.Get<ILoadingTransitionService>().ShowLoadingTransition(ShowVenue, LoadingTransitionId.LogInNewUser);
        await FSM.ChangeStateAsync(HubStates.MainMenu);
    }
}
