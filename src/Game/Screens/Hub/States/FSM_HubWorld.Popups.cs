using Lumavale.Backend;
using Lumavale.Tutorial;

namespace Lumavale.Screens.Hub;

/// <summary>
/// The main menu and its popup run: on each visit the <see cref="HubPopupStep"/>s look, one after another, for something that waits for the
/// player. Most of them end the run when they show it; the next visit begins at the top again. Meanwhile the hub's bars take no input.
/// </summary>
public static partial class FSM_HubWorld
{
    const float PauseSeconds = .3f;

    /// <summary>Raised by a run that has shown nothing.</summary>
    public static event Action? onEnteredHubWorldFully;

    /// <summary>True while the main menu is being set up or runs its popups: buttons that act by themselves leave the screen alone then.</summary>
    public static bool IsShowingHubWorldPopups => memory.processHubWaitQueue || memory.popupRuns > 0;

    internal static bool IsTutorialActive => Service.TryGet<IFTUEService>()?.FTUEActive == true;

    /// <summary>Gives a step its code, which answers true to end the run. What it holds while it waits, it releases in <c>finally</c>.</summary>
    public static void AddPopupStep(HubPopupStep step, Func<HubPopupRun, Task<bool>> endsRun) => memory.popupSteps[step] = endsRun;

    /// <inheritdoc cref="AddPopupStep(HubPopupStep, Func{HubPopupRun, Task{bool}})"/>
    public static void AddPopupStep(HubPopupStep step, Func<bool> endsRun) => AddPopupStep(step, _ => Task.FromResult(endsRun()));

    /// <summary>Runs one step out of its turn; true when it has shown something.</summary>
    public static Task<bool> RunPopupStep(HubPopupStep step, HubPopupRun run) => memory.popupSteps.GetValueOrDefault(step)?.Invoke(run) ?? Task.FromResult(false);

    /// <summary>The next visit to the main menu waits for this before it shows any popup.</summary>
    public static void AddToWaitQueue(Task task) => memory.hubWaitQueue.Enqueue(task);

    /// <summary>
    /// Runs the popups, after a run that is under way; a visit that still waits for its queue will run them itself. It never fails: the player is told, and
    /// input comes back.
    /// </summary>
    public static async Task RefreshHubWorldPopups()
    {
        if (memory.processHubWaitQueue) return;
        memory.popupRuns++;
        try
        {
            using (await memory.ShowHubWorldPanelsLock.Lock("Only one set of hubworld popups at a time"))
            {
                // A popup would hide what is flying home. The player may go on meanwhile.
                while (InMainMenu && HubWorldFlyouts.AreUnderWay) await Wait.NextFrame();
                if (!InMainMenu) return;
                SetPanelsInteractable(false);
                await ShowHubWorldPopups();
            }
            while (IsTutorialActive) await Wait.NextFrame();
        }
        catch (Exception error) { TellFailure(error, "The hub's popups").Forget(Name); }
        finally { EndPopupRun(); }
    }

    static void EndPopupRun()
    {
        if (--memory.popupRuns == 0 && memory.isInputOff) SetPanelsInteractable(true);
    }

    static void State_MainMenu_OnEnter(StateMachine hub, object? payload) => HubWorldOnEnter().Forget(HubStates.MainMenu);

    static void State_MainMenu_OnExit(StateMachine hub)
    {
        var visit = memory.hubWorldPopupsCancellationSource;
        memory.hubWorldPopupsCancellationSource = null;
        visit?.Cancel();
    }

    static void CascadeCanRefresh()
    {
        if (InMainMenu) RefreshHubWorldPopups().Forget(Name);
    }

    static async Task HubWorldOnEnter()
    {
        var visit = memory.hubWorldPopupsCancellationSource = new CancellationTokenSource();
        // The bars would only flash up.
        if (memory.hubWaitQueue.Count == 0 && await EndsRun(HubPopupStep.PartyQuestResult, new HubPopupRun(visit.Token))) return;
        // An earlier visit that still waits for the queue starts the one run.
        bool isFirst = !memory.processHubWaitQueue;
        memory.processHubWaitQueue = true;
        try { ShowMainMenu(); }
        catch (Exception error) { TellFailure(error, "Entering the main menu").Forget(Name); }
        if (!isFirst) return;

        while (FSM.IsInState(HubStates.MainMenu) && memory.hubWaitQueue.TryDequeue(out var task))
        {
            try { await task; }
            catch (Exception error) { EngineLog.Exception(error, "What the hub has waited for"); }
        }
        memory.processHubWaitQueue = false;
        await RefreshHubWorldPopups();
    }

    static void ShowMainMenu()
    {
        uiPanelService.ShowOnly(UIPanelTags.HubWorld);
        uiPanelService.Show(UIPanelIds.Currency);
        MainMenuPanel.RefreshHub();
        CurrencyPanel.ToggleVisibleCurrencies(CurrencySettings.All);
        EventManager.Fire(FSM, new EventParams.HubWorld.EnteredHubworld());
    }

    static async Task ShowHubWorldPopups()
    {
        if (memory.hubWorldPopupsCancellationSource is not { } visit) return;
        var run = new HubPopupRun(visit.Token);
        foreach (var step in memory.popupSteps.Keys)
            if (await EndsRun(step, run) || !InMainMenu) return;
        // Lives are held back from their claim until they fly in. All popups are over: whatever is still held would never land.
        PNL_Currency.ToggleAutoRefreshLivesEnabled(true);
        onEnteredHubWorldFully?.Invoke();
    }

    /// <summary>A step may fail on each visit: what comes behind it has its turn all the same.</summary>
    static async Task<bool> EndsRun(HubPopupStep step, HubPopupRun run)
    {
        try { return await RunPopupStep(step, run); }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            await TellFailure(error, $"The hub's popup step {step}");
            return false;
        }
    }

    static bool AttemptShowRequiredUpdate()
    {
        bool isLocked = ServerService.ServerConfig.isVersionLocked;
        if (isLocked) OpenPopup(UIPanelIds.UpdateRequiredPopup);
        return isLocked;
    }

    static bool CatchUpCounters()
    {
        PNL_Currency.ToggleAutoRefreshCurrencyEnabled(true);
        return false;
    }

    static async Task<bool> Pause(HubPopupRun run) => IsTutorialActive || await Wait.Seconds(PauseSeconds, run.Token).OrCancelled();

    static void SetPanelsInteractable(bool interactable)
    {
        memory.isInputOff = !interactable;
        uiPanelService.GetPanel(UIPanelIds.HubWorld).SetInteractable(interactable);
        uiPanelService.GetPanel(UIPanelIds.HubNavBar).SetInteractable(interactable);
        CurrencyPanel.SetRayCastable(interactable);
    }

    partial class Memory
    {
        public readonly SortedDictionary<HubPopupStep, Func<HubPopupRun, Task<bool>>> popupSteps = [];
        public readonly MainThreadLock ShowHubWorldPanelsLock = new();
        public readonly Queue<Task> hubWaitQueue = [];
        /// <summary>Of the present visit to the main menu; none outside it.</summary>
        public CancellationTokenSource? hubWorldPopupsCancellationSource;
        public bool processHubWaitQueue, isInputOff;
        /// <summary>Those that wait for the lock count too, as do prizes that wait for the player: input comes back after the last.</summary>
        public int popupRuns;
    }
}
