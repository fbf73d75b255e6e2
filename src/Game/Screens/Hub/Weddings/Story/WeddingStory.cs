using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>Plays the dialogues of weddings from the hub.</summary>
public static class WeddingStory
{
    /// <summary>Seconds for which the new venue is seen before the rating covers it.</summary>
    const float SecondsToLookAround = 2;

    static PNL_Narrative Panel => UIPanel.UIPanelService.GetPanel<PNL_Narrative>(UIPanelIds.Narrative);
    static TaskService Tasks => Service.Get<TaskService>();
    static EnvironmentService Venues => Service.Get<EnvironmentService>();

    /// <summary>Plays a dialogue and waits until it is closed; the hub is still in the state "Narrative" then. Does nothing if there is no dialogue.</summary>
    /// <param name="nextScreen"><see cref="PNL_Narrative.NextScreen"/>.</param>
    public static async Task Tell(NarrativeTask? story, bool showBackground, Func<Task>? nextScreen = null)
    {
        if (story == null) return;
        Panel.Setup(story, showBackground, newWedding: false);
        Panel.NextScreen = nextScreen;
        FSM_HubWorld.FSM.ChangeState(HubStates.Narrative);
        try { await Panel.WaitClosed(); }
        finally { Panel.NextScreen = null; }
    }

    /// <summary>
    /// Shows the next couple, who introduce themselves, while their venue replaces the finished one. If anything fails, the hub returns to its main menu.
    /// </summary>
    public static async Task ShowNewCouple()
    {
        if (Tasks.GetNextWeddingEnvironmentID() is not { } id) return;
        try
        {
            var loading = Venues.GetOrLoadEnvironment(id);
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, loading);
            if (loading.Result.CoupleMeetNarrative is not { } meeting) return;

            var starting = NextWeddingAndLoadEnvironment(meeting);
            Panel.NarrativeWaitTask = starting;
            FSM_HubWorld.FSM.ChangeState(HubStates.Narrative);
            var closing = Panel.WaitClosed();
            await await Task.WhenAny(closing, starting); // a failure doesn't wait for the end of the dialogue
            await closing;
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, starting);
            if (!AppReviewService.PromptReviewReadyToBeSeen) return;
            await Wait.Seconds(SecondsToLookAround);
            if (FSM_HubWorld.FSM.IsInState(HubStates.Narrative)) FSM_HubWorld.FSM.ChangeState(HubStates.RateUs, payload: true); // true: the game asks
        }
        catch (Exception error)
        {
            UIPanel.UIPanelService.Hide(UIPanelIds.Narrative);
            await FSM_HubWorld.TellFailure(error, "Meeting the next couple");
            Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true).Forget(nameof(ShowNewCouple));
        }
        finally
        {
            Panel.NarrativeWaitTask = null;
            if (FSM_HubWorld.FSM.IsInState(HubStates.Narrative)) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        }
    }

    static async Task NextWeddingAndLoadEnvironment(NarrativeTask meeting)
    {
        int highestTaskID = Tasks.GetCurrentWeddingDecorationItemsTemplate().Max(task => task.taskId);
        await Panel.SetupForNewWedding(meeting, highestTaskID, showBackground: true);
        // The town behind the dialogue must cover the venue before the venue changes.
        if (Panel.CurrentState == UIPanel.PanelTurningOnState) await Wait.Until(() => Panel.CurrentState != UIPanel.PanelTurningOnState);
        Venues.ClearAllEnvironments();
        await Wait.NextFrame(); // unloading one venue and loading another would be much for one frame
        await Venues.ShowCurrentWeddingEnvironment(showDecoration: true, hideOtherEnvironments: true);
        Tasks.PreloadNextEnvironment();
    }
}
