using Lumavale.Backend;
using Lumavale.Tutorial;

namespace Lumavale.Screens.Hub;

/// <summary>
/// The main menu and its popup run. On each visit the <see cref="HubPopupStep"/>s run one after another, and each looks for something to show. Most
/// steps end the run when they show something; the next visit begins with the first step again. During a run the hub's bars take no input.
/// </summary>
public static partial class FSM_HubWorld
{
    const float PauseSeconds = .3f;

    /// <summary>Raised when a popup run gets through all steps.</summary>
    public static event Action? onEnteredHubWorldFully;

    /// <summary>True while the main menu is being set up or runs its popups. Nothing else may change the screen by itself then.</summary>
    public static bool IsShowingHubWorldPopups => memory.processHubWaitQueue || memory.popupRuns > 0;

    internal static bool IsTutorialActive => Service.TryGet<IFTUEService>()?.FTUEActive == true;

    /// <summary>Sets the code of a step, which returns true to end the run. Whatever the code holds while it waits, it must release in <c>finally</c>.</summary>
    public static void AddPopupStep(HubPopupStep step, Func<HubPopupRun, Task<bool>> endsRun) => memory.popupSteps[step] = endsRun;

    /// <inheritdoc cref="AddPopupStep(HubPopupStep, Func{HubPopupRun, Task{bool}})"/>
    public static void AddPopupStep(HubPopupStep step, Func<bool> endsRun) => AddPopupStep(step, _ => Task.FromResult(endsRun()));

    /// <summary>Runs a single step, also outside the popup run. Returns true if a run should end with it.</summary>
    public static Task<bool> RunPopupStep(HubPopupStep step, HubPopupRun run) =>
        memory.popupSteps.GetValueOrDefault(step)?.Invoke(run) ?? Task.FromResult(false);

    /// <summary>Makes the next visit to the main menu wait for this task before it shows any popup.</summary>
    public static void AddToWaitQueue(Task task) => memory.hubWaitQueue.Enqueue(task);

    /// <summary>
    /// Runs the popups, after a run that is under way. Does nothing while a visit waits for the tasks of <see cref="AddToWaitQueue"/>, as it runs the
    /// popups itself afterwards. Never fails: the player is told of an error, and input comes back.
    /// </summary>
    public static async Task RefreshHubWorldPopups()
    {
        if (memory.processHubWaitQueue) return;
        memory.popupRuns++;
        try
        {
            using (await memory.ShowHubWorldPanelsLock.Lock("Only one set of hubworld popups at a time"))
            {
                // A popup would hide rewards that are still flying. The bars take input meanwhile.
                while (InMainMenu && HubWorldFlyouts.AreUnderWay) await Wait.NextFrame();
                if (!InMainMenu) return;
                SetPanelsInteractable(false);
                await ShowHubWorldPopups();
            }
            while (IsTutorialActive) await Wait.NextFrame(); // the bars take no input during a tutorial either
        }
        catch (Exception error) { TellFailure(error, "The hub's popups").Forget(Name); }
        finally { EndPopupRun(); }
    }

    static void EndPopupRun()
    {
        memory.popupRuns--;
        if (memory.popupRuns == 0 && memory.isInputOff) SetPanelsInteractable(true);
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
        var visit = new CancellationTokenSource();
        memory.hubWorldPopupsCancellationSource = visit;
        // This step comes before the bars are shown. It covers the main menu, so the bars would only flash up.
        if (memory.hubWaitQueue.Count == 0 && await EndsRun(HubPopupStep.PartyQuestResult, new HubPopupRun(visit.Token))) return;
        // If an earlier visit still waits for the queue, that visit runs the popups.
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
        // The counter of lives is held from a claim until they fly in. After all popups nothing more will fly, so the counter is freed.
        PNL_Currency.ToggleAutoRefreshLivesEnabled(true);
        onEnteredHubWorldFully?.Invoke();
    }

    /// <summary>Runs one step. If it fails, the player is told and the run goes on with the next step.</summary>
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
        /// <summary>Cancels this visit's popups; null outside the main menu.</summary>
        public CancellationTokenSource? hubWorldPopupsCancellationSource;
        public bool processHubWaitQueue, isInputOff;
        /// <summary>Number of popup runs, with those that wait for the lock, and of prizes on the screen. Input comes back at 0.</summary>
        public int popupRuns;
    }
}
