using Lumavale.Backend;
using Lumavale.Meta;

namespace Lumavale.Screens.Hub;

// The states that a wedding goes through: a task is placed and talked about; after the last come the gift, the couple and the whole wedding.
public static partial class FSM_HubWorld
{
    /// <summary>Seconds of quiet before and after a whole wedding is played.</summary>
    const float WeddingPause = .5f;

    /// <summary>They play in the venue, not before the garden of the endless mode.</summary>
    static readonly string[] statesInVenue =
    [
        HubStates.TaskList, HubStates.NotEnoughStars, HubStates.PlaceTaskDecoration, HubStates.Narrative, HubStates.TaskGiftPanel, HubStates.WeddingComplete,
        HubStates.PlaceAllWeddingDecorations, HubStates.WeddingView,
    ];

    /// <summary>After a wedding's last task, each leads to the next.</summary>
    static readonly string[] celebration = [HubStates.TaskGiftPanel, HubStates.WeddingComplete, HubStates.PlaceAllWeddingDecorations];

    static TaskService Tasks => Service.Get<TaskService>();
    static EnvironmentService Venues => Service.Get<EnvironmentService>();
    static PNL_TaskList TaskListPanel => uiPanelService.GetPanel<PNL_TaskList>(UIPanelIds.TaskList);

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
        KeepCoins(() => memory.hasCaughtUp ? 0 : Bookmark.CoinsOfGift);
        foreach (string scene in celebration) FSM.AddTransition(HubStates.MainMenu, scene, name: "Catch up on a wedding", isEventTriggeredTransition: true);
        FSM.OnStateEntered += state =>
        {
            if (celebration.Contains(state.Name)) Bookmark.Set(state.Name);
            if (!PNL_HubWorld.IsEndlessModeActive) return;
            if (statesInVenue.Contains(state.Name)) uiPanelService.Hide(UIPanelIds.EndlessBackground);
            else uiPanelService.Show(UIPanelIds.EndlessBackground);
        };
    }

    /// <summary>From the press that buys a task until its coins have been paid.</summary>
    public static bool IsDoingTask => uiPanelService.PanelIsLoaded(UIPanelIds.TaskList) && TaskListPanel.IsDoingTaskFlow;

    /// <summary>A task's flow ends before it comes to the main menu, unless a step of it has failed: the popups must not wait for it then.</summary>
    static Task<bool> EndTaskFlow(HubPopupRun run)
    {
        if (IsDoingTask) TaskListPanel.AbandonTaskFlow();
        return memory.hasCaughtUp ? Task.FromResult(false) : CatchUp(run);
    }

    /// <summary>What the game was closed on comes first of all at the next start, scene by scene. One that fails is left for the start after that.</summary>
    static async Task<bool> CatchUp(HubPopupRun run)
    {
        bool hasVenue = Tasks.GetCurrentWeddingEnvironmentID() is { } id && Venues.EnvironmentIsLoaded(id);
        var story = hasVenue && Bookmark.Scene == HubStates.Narrative ? WeddingStory.Current : null;
        if (hasVenue && story == null && Bookmark.Scene == HubStates.Narrative) Bookmark.EndDialogue();
        if (!hasVenue || Bookmark.Scene is not { } scene || scene == memory.lastScene)
        {
            memory.hasCaughtUp = true;
            PNL_Currency.Refresh();
            return false;
        }
        memory.lastScene = scene;
        if (await Wait.Seconds(WeddingPause, run.Token).OrCancelled()) return true;
        if (story == null) FSM.ChangeState(scene, eventTrigger: true);
        else TellAndReturn(story).Forget(scene);
        return true;

        static async Task TellAndReturn(NarrativeTask story)
        {
            await Guard.RunAsync(() => WeddingStory.Tell(story, showBackground: ServerService.User.TasksCompleteCount == 0), "A couple's words");
            FSM.ChangeState(HubStates.MainMenu);
        }
    }

    /// <summary>Fails when the current venue can't be read, or isn't loaded, and sends for it: the player's next try finds it.</summary>
    static void RequireVenue()
    {
        if (Tasks.GetCurrentWeddingEnvironmentTemplate() is { tasks: [], environmentID: var empty }) throw new InvalidOperationException($"The venue {empty} has no tasks");
        if (Tasks.GetCurrentWeddingEnvironmentID() is not { } id || Venues.EnvironmentIsLoaded(id)) return;
        Venues.ShowCurrentWeddingEnvironment(true, true).Forget(id);
        throw new InvalidOperationException($"The venue {id} is not loaded");
    }

    // ---- One task ----

    /// <summary>Always ends in the list of tasks. After a failure the venue stands as the player's record says.</summary>
    static async Task State_PlaceDecoTask_OnEnter()
    {
        var hubWorldPanel = MainMenuPanel;
        try
        {
            await PlaceDecoration(hubWorldPanel);
            await WeddingStory.Tell(WeddingStory.Of(Tasks.ActiveDecoration), showBackground: false);
        }
        catch (Exception error)
        {
            // A task that is saved still gets its tick, its coins, and the gift if it was the last.
            if (Tasks.ActiveDecoration?.IsTaskComplete() != true) TaskListPanel.AbandonTaskFlow();
            await TellFailure(error, "Placing a decoration");
            await Venues.ShowCurrentWeddingEnvironment(true, true);
        }
        finally
        {
            FSM.ChangeState(HubStates.TaskList);
            hubWorldPanel.SetInteractable(true);
        }
    }

    static async Task PlaceDecoration(IPNL_MainMenu hubWorldPanel)
    {
        hubWorldPanel.RefreshTaskButtonNotifier();
        hubWorldPanel.SetInteractable(false);
        uiPanelService.Hide(UIPanelIds.TaskList);
        await uiPanelService.WaitPanelDisabled(UIPanelIds.TaskList);
        uiPanelService.Hide(UIPanelTags.HubWorld);
        await uiPanelService.WaitPanelDisabled(UIPanelIds.HubWorld);
        await Tasks.RunTaskAnimation();

        using var deaf = UIEvents.Block();
        uiPanelService.Show(UIPanelIds.HubWorld);
        uiPanelService.Show(UIPanelIds.HubNavBar);
        hubWorldPanel.SetInteractable(false);
        hubWorldPanel.SetTaskButtonEnabled(true);
        hubWorldPanel.SetNewCoupleButtonEnabled(false);
        hubWorldPanel.SetComingSoonButtonEnabled(false);
        await Tasks.RunTaskButtonFlyout();
        await Venues.ShowCurrentWeddingEnvironment(true, true);
    }

    // ---- The wedding ----

    static void State_TaskGiftPanel_OnEnter()
    {
        var venue = Tasks.GetCurrentWeddingEnvironment() ?? throw new InvalidOperationException("Cannot find rewards for current environment");
        uiPanelService.GetPanel<PNL_GiftBoxOpen>(UIPanelIds.GiftBox).SetRewardData(venue.CompleteRewards.ToServerReward());
        uiPanelService.Show(UIPanelIds.GiftBox);
    }

    /// <summary>Always ends in the main menu; a tap gets there at once.</summary>
    static async Task State_PlaceAllDecorations_OnEnter()
    {
        var tapToSkip = uiPanelService.GetPanel<PNL_TapToSkip>(UIPanelIds.TapToSkip);
        using var skipping = new CancellationTokenSource();
        Action skip = skipping.Cancel;
        try
        {
            uiPanelService.Hide(UIPanelIds.Currency);
            await Venues.ShowCurrentWeddingEnvironment(true, true);
            var venue = Tasks.GetCurrentWeddingEnvironment() ?? throw new InvalidOperationException("Cannot find environment ID for current task: ");
            uiPanelService.Show(UIPanelIds.TapToSkip);
            tapToSkip.tapToSkipAction += skip;
            if (await PlayWedding(venue, skipping.Token).OrCancelled()) venue.Restore(_ => true);
        }
        finally
        {
            tapToSkip.tapToSkipAction -= skip;
            uiPanelService.Hide(UIPanelIds.TapToSkip);
            Bookmark.Set(null);
            TaskListPanel.AbandonTaskFlow();
            FSM.ChangeState(HubStates.MainMenu);
        }
    }

    static async Task PlayWedding(EnvironmentScene venue, CancellationToken token)
    {
        venue.Restore(_ => false);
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
        Venues.ShowCurrentWeddingEnvironment(true, true).Forget(HubStates.WeddingView);
    }

    partial class Memory
    {
        /// <summary>The player has seen all that the game was closed on.</summary>
        public bool hasCaughtUp;
        public string? lastScene;
    }
}
