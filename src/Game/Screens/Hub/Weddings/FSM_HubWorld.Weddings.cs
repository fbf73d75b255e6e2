using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

// The states of a wedding. Each task places a decoration, which may be followed by a dialogue. After the last task come the gift, the couple and the whole wedding.
public static partial class FSM_HubWorld
{
    /// <summary>Seconds of quiet before and after a whole wedding is played.</summary>
    const float WeddingPause = .5f;

    /// <summary>The states that show the venue even in the endless mode, where a garden hides it otherwise.</summary>
    static readonly string[] statesInVenue =
    [
        HubStates.TaskList, HubStates.NotEnoughStars, HubStates.PlaceTaskDecoration, HubStates.Narrative, HubStates.TaskGiftPanel, HubStates.WeddingComplete,
        HubStates.PlaceAllWeddingDecorations, HubStates.WeddingView,
    ];

    static TaskService Tasks => Service.Get<TaskService>();
    static EnvironmentService Venues => Service.Get<EnvironmentService>();
    static PNL_TaskList TaskListPanel => uiPanelService.GetPanel<PNL_TaskList>(UIPanelIds.TaskList);

    /// <inheritdoc cref="PNL_TaskList.IsDoingTaskFlow"/>
    internal static bool IsDoingTaskFlow => uiPanelService.PanelIsLoaded(UIPanelIds.TaskList) && TaskListPanel.IsDoingTaskFlow;

    [FSMContructor]
    static void ConstructWeddings(StateMachineConstructor root)
    {
        AddAsyncState(HubStates.PlaceTaskDecoration, State_PlaceDecoTask_OnEnter);
        AddPanelState(HubStates.Narrative, UIPanelIds.Narrative, UIPanelIds.HubWorld, UIPanelIds.Currency, UIPanelIds.HubNavBar);
        AddState(HubStates.TaskGiftPanel, _ => State_TaskGiftPanel_OnEnter(), () => uiPanelService.Hide(UIPanelIds.GiftBox));
        AddPanelState(HubStates.WeddingComplete, UIPanelIds.WeddingComplete, UIPanelIds.HubWorld, UIPanelIds.Currency, UIPanelIds.HubNavBar);
        AddAsyncState(HubStates.PlaceAllWeddingDecorations, State_PlaceAllDecorations_OnEnter);
        AddPanelState(HubStates.NewCoupleStory, UIPanelIds.NewCoupleStory);
        AddAsyncState(HubStates.WeddingView, State_WeddingView_OnEnter, State_WeddingView_OnExit);
        AddPopupStep(HubPopupStep.TaskFlow, EndTaskFlow);
        FSM.OnStateEntered += state =>
        {
            if (!PNL_HubWorld.IsEndlessModeActive) return;
            if (statesInVenue.Contains(state.Name)) uiPanelService.Hide(UIPanelIds.EndlessBackground);
            else uiPanelService.Show(UIPanelIds.EndlessBackground);
        };
    }

    /// <summary>Gives up a task's flow that is still open in the main menu. That happens only when a step of it has failed.</summary>
    static bool EndTaskFlow()
    {
        if (IsDoingTaskFlow) TaskListPanel.AbandonTaskFlow();
        return false;
    }

    /// <summary>Throws when the current venue isn't loaded, and starts to load it for the player's next try.</summary>
    static void RequireVenue()
    {
        if (Tasks.GetCurrentWeddingEnvironmentID() is not { } id || Venues.EnvironmentIsLoaded(id)) return;
        Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true).Forget(id);
        throw new InvalidOperationException($"The venue {id} is not loaded");
    }

    // ---- One task ----

    /// <summary>Places a decoration, and returns to the list of tasks in any case. After a failure the venue shows what the player's record says.</summary>
    static async Task State_PlaceDecoTask_OnEnter()
    {
        var hubWorldPanel = MainMenuPanel;
        try
        {
            await PlaceDecoration(hubWorldPanel);
            var story = Tasks.ActiveDecoration!.TaskNarrative ?? (IsUpToSecondToLastTask() ? Tasks.GetCurrentWeddingEnvironment()?.FinalNarrative : null);
            await WeddingStory.Tell(story, showBackground: false);
        }
        catch (Exception error)
        {
            // Only a task that isn't saved is given up. A saved one still gets its tick, its coins and, if it was the last, the gift.
            if (Tasks.ActiveDecoration?.IsTaskComplete() != true) TaskListPanel.AbandonTaskFlow();
            await TellFailure(error, "Placing a decoration");
            await Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
        }
        finally
        {
            FSM.ChangeState(HubStates.TaskList);
            hubWorldPanel.SetInteractable(true);
        }
    }

    /// <summary>True when only the wedding's last task is left.</summary>
    static bool IsUpToSecondToLastTask() => Tasks.GetCurrentWeddingDecorationItemsTemplate().Count == ServerService.User.CoreData.CompletedTasks.Count + 1;

    static async Task PlaceDecoration(IPNL_MainMenu hubWorldPanel)
    {
        hubWorldPanel.RefreshTaskButtonNotifier();
        hubWorldPanel.SetInteractable(false);
        uiPanelService.Hide(UIPanelIds.TaskList);
        await uiPanelService.WaitPanelDisabled(UIPanelIds.TaskList);
        uiPanelService.Hide(UIPanelTags.HubWorld);
        await uiPanelService.WaitPanelDisabled(UIPanelIds.HubWorld);
        await Tasks.RunTaskAnimation();

        using var inputBlock = UIEvents.Block();
        uiPanelService.Show(UIPanelIds.HubWorld);
        uiPanelService.Show(UIPanelIds.HubNavBar);
        hubWorldPanel.SetInteractable(false); // hiding the panel has switched it on again
        hubWorldPanel.SetTaskButtonEnabled(true);
        hubWorldPanel.SetNewCoupleButtonEnabled(false);
        hubWorldPanel.SetComingSoonButtonEnabled(false);
        await Tasks.RunTaskButtonFlyout();
        await Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
    }

    // ---- The wedding ----

    static void State_TaskGiftPanel_OnEnter()
    {
        var venue = Tasks.GetCurrentWeddingEnvironment() ?? throw new InvalidOperationException("Cannot find rewards for current environment");
        uiPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.GiftBox).SetRewardData(venue.CompleteRewards.ToServerReward());
        uiPanelService.Show(UIPanelIds.GiftBox);
    }

    /// <summary>Plays the whole wedding, which a tap skips. Always ends in the main menu.</summary>
    static async Task State_PlaceAllDecorations_OnEnter()
    {
        var tapToSkip = uiPanelService.GetPanel<PNL_TapToSkip>(UIPanelIds.TapToSkip);
        using var skipping = new CancellationTokenSource();
        Action skip = skipping.Cancel;
        try
        {
            uiPanelService.Hide(UIPanelIds.Currency);
            await Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
            var venue = Tasks.GetCurrentWeddingEnvironment() ?? throw new InvalidOperationException("Cannot find environment ID for current task: ");
            uiPanelService.Show(UIPanelIds.TapToSkip);
            tapToSkip.tapToSkipAction += skip;
            if (await PlayWedding(venue, skipping.Token).OrCancelled()) venue.Restore(isPlaced: _ => true);
        }
        finally
        {
            tapToSkip.tapToSkipAction -= skip;
            uiPanelService.Hide(UIPanelIds.TapToSkip);
            TaskListPanel.AbandonTaskFlow();
            FSM.ChangeState(HubStates.MainMenu);
        }
    }

    static async Task PlayWedding(EnvironmentScene venue, CancellationToken token)
    {
        venue.Restore(isPlaced: _ => false);
        await Wait.Seconds(WeddingPause, token);
        var playing = venue.PlayWeddingComplete();
        await Wait.Until(() => playing.IsCompleted || !venue.Exists(), token);
        await Wait.Seconds(WeddingPause, token);
    }

    // ---- A visit to a finished wedding ----

    static async Task State_WeddingView_OnEnter()
    {
        uiPanelService.ShowOnly(UIPanelIds.WeddingView);
        if (string.IsNullOrEmpty(WeddingViewEnvironmentID)) throw new InvalidOperationException("No wedding ID specified!");
        var venue = Venues.GetActiveEnvironmentScene(WeddingViewEnvironmentID)
            ?? throw new InvalidOperationException("Cannot find environment ID for current task: " + WeddingViewEnvironmentID);

        using var leaving = new CancellationTokenSource();
        PlayWedding(venue, leaving.Token).Forget(WeddingViewEnvironmentID);
        await uiPanelService.WaitPanelDisabled(UIPanelIds.WeddingView);
        leaving.Cancel();
        FSM.ChangeState(HubStates.VenueList);
    }

    static void State_WeddingView_OnExit()
    {
        if (memory.storedPanels != null) uiPanelService.ShowPanelSetOnly(memory.storedPanels);
        memory.storedPanels = null;
        Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true).Forget(HubStates.WeddingView);
    }
}
