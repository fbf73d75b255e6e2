using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

/// <summary>The ways into a dialogue from the hub, and out of it again.</summary>
public static class WeddingStory
{
    /// <summary>The new venue is seen for so long before anything lies over it.</summary>
    const float SecondsToLookAround = 2;

    /// <summary>What there is to say where the wedding stands now: the couple introduce themselves, or speak of what was placed last.</summary>
    public static NarrativeTask? Current => Tasks.GetCurrentWeddingEnvironment() is not { } venue ? null
        : ServerService.User.CoreData.CompletedTasks is [.., var last] ? Of(venue.DecorationItems.FirstOrDefault(item => item.TaskId == last))
        : venue.CoupleMeetNarrative;

    /// <summary>Without it nothing is said, and all that follows a dialogue comes at once.</summary>
    static PNL_Narrative? Panel => UIPanel.UIPanelService.TryGetPanel(UIPanelIds.Narrative) as PNL_Narrative;
    static TaskService Tasks => Service.Get<TaskService>();
    static EnvironmentService Venues => Service.Get<EnvironmentService>();

    /// <summary>What is said of a decoration or, when there is one task left and nothing to say of this one, of them all.</summary>
    public static NarrativeTask? Of(DecorationItem? placed) =>
        placed?.TaskNarrative ?? (Tasks.GetCurrentWeddingDecorationItemsTemplate().Count == ServerService.User.TasksCompleteCount + 1 ? Tasks.GetCurrentWeddingEnvironment()?.FinalNarrative : null);

    /// <summary>Ends when the dialogue is closed; the hub is still in "Narrative" then. Without a dialogue nothing happens.</summary>
    /// <param name="nextScreen"><see cref="PNL_Narrative.NextScreen"/>.</param>
    public static async Task Tell(NarrativeTask? story, bool showBackground, Func<Task>? nextScreen = null)
    {
        if (story == null || Panel is not { } panel)
        {
            Bookmark.EndDialogue();
            return;
        }
        panel.Setup(story, showBackground, newWedding: false);
        panel.NextScreen = nextScreen;
        FSM_HubWorld.FSM.ChangeState(HubStates.Narrative);
        try { await panel.WaitClosed(); }
        finally { panel.NextScreen = null; }
    }

    /// <summary>The next couple introduce themselves, and their venue takes the place of the finished one. Whatever fails, the hub comes back to its main menu.</summary>
    public static async Task ShowNewCouple()
    {
        if (Tasks.GetNextWeddingEnvironmentID() is not { } id) return;
        var panel = Panel;
        try
        {
            var loading = Venues.GetOrLoadEnvironment(id);
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, loading);
            if (panel == null || loading.Result.CoupleMeetNarrative is not { } meeting)
            {
                await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, NextWeddingAndLoadEnvironment(Begin));
                Bookmark.EndDialogue();
                FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
                return;
            }
            var starting = panel.NarrativeWaitTask = NextWeddingAndLoadEnvironment(lastTask => panel.SetupForNewWedding(meeting, lastTask, showBackground: true));
            FSM_HubWorld.FSM.ChangeState(HubStates.Narrative);
            var closing = panel.WaitClosed();
            await await Task.WhenAny(closing, starting); // a failure doesn't wait for the end of the dialogue
            await closing;
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, starting);
            if (!AppReviewService.PromptReviewReadyToBeSeen) return;
            await Wait.Seconds(SecondsToLookAround);
            if (FSM_HubWorld.FSM.IsInState(HubStates.Narrative)) FSM_HubWorld.FSM.ChangeState(HubStates.RateUs, payload: true);
        }
        catch (Exception error)
        {
            UIPanel.UIPanelService.Hide(UIPanelIds.Narrative);
            await FSM_HubWorld.TellFailure(error, "Meeting the next couple");
            Venues.ShowCurrentWeddingEnvironment(true, true).Forget(nameof(ShowNewCouple));
        }
        finally
        {
            panel?.NarrativeWaitTask = null;
            if (FSM_HubWorld.FSM.IsInState(HubStates.Narrative)) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        }
    }

    /// <summary>The backend closes the present wedding, whose tasks end with this id, and begins the next.</summary>
    internal static Task Begin(int highestTaskId) => ServerService.User.SaveProgress(StartNextWedding.FunctionName, new StartNextWedding.Request
    {
        FinalTaskID = highestTaskId,
        CurrentWeddingID = ServerService.User.CurrentWeddingId,
        CurrentWeddingName = Tasks.GetCurrentWeddingEnvironmentID() ?? "",
    });

    static async Task NextWeddingAndLoadEnvironment(Func<int, Task> begin)
    {
        Bookmark.SetForNextWedding();
        await begin(Tasks.GetCurrentWeddingDecorationItemsTemplate().Max(task => task.taskId));
        // The town hides the change.
        if (Panel?.CurrentState == UIPanel.PanelTurningOnState) await Wait.Until(() => Panel?.CurrentState != UIPanel.PanelTurningOnState);
        Venues.ClearAllEnvironments();
        await Wait.NextFrame(); // to let go of one venue and to load another would be much for one frame
        await Venues.ShowCurrentWeddingEnvironment(true, true);
        Tasks.PreloadNextEnvironment();
    }
}
