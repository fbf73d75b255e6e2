using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Screens.Hub;
using static Lumavale.LevelFlow.Match3States;

namespace Lumavale.LevelFlow;

/// <summary>
/// The flow of a level, from the card before it to the reward or the retry. It is a state machine inside the root machine, and its states show and hide the
/// level's screens. The first state also runs over the hub. When a state fails, the player is told and comes back to the hub.
/// </summary>
public static partial class FSM_Match3
{
    const string Name = "Match3", Hub = "HubWorld";

    /// <summary>The changes of state that are allowed. None of them happens by itself.</summary>
    static readonly (string From, string[] To)[] transitions =
    [
        (Match3Pregame, [Match3Pregame, LoadLevel, PurchaseBooster, OutOfLives]),
        (LoadLevel, [Match3Pregame]),
        (PlayLevel, [EndOfRound, CheckExitLevel, Match3Pregame, PurchaseBooster, ObstacleFTUE]),
        (CheckExitLevel, [PlayLevel, RestartLevel]),
        (EndOfRound, [Rewards, OutOfMoves]),
        (OutOfMoves, [RestartLevel, PlayLevel]),
        (RestartLevel, [PlayLevel, LoadLevel, Match3Pregame, PurchaseBooster]),
        (Rewards, [Match3Pregame]),
        (PurchaseBooster, [Match3Pregame, RestartLevel, PlayLevel]),
        (ObstacleFTUE, [PlayLevel]),
    ];

    static readonly SortedList<int, Func<Task<bool>>> eorSequences = [];

    public static StateMachine FSM { get; private set; } = null!;

    /// <summary>Shows what an event has to explain on a new board; null when there is nothing.</summary>
    public static Func<Task>? AfterLevelTutorial { get; set; }

    /// <summary>Returns the picture that replaces the garden while a level is played at an event's own place.</summary>
    public static Func<Picture?>? EventBackground { get; set; }

    /// <summary>True while the root machine is in a level; false while the card before a level is shown over the hub.</summary>
    public static bool InMatch3 => GameFSM.FSM.IsInState(FSM);

    /// <summary>True when there is no hub to go back to, as in a level that a developer plays alone. Only valid in a level.</summary>
    public static bool IsWithoutHub => GameFSM.FSM.PreviousState is not { } previous || previous == FSM;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static GameSpecificMatch3LevelService Levels => Service.Get<GameSpecificMatch3LevelService>();

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>Shows the card before the next level, whatever state the machine is in.</summary>
    public static void OpenPregame() => FSM.ChangeState(Match3Pregame, eventTrigger: true);

    /// <summary>Loads the player's next level and plays it, from the hub or from here.</summary>
    public static void StartLevel()
    {
        FSM.SetStartState(LoadLevel);
        if (InMatch3) FSM.ChangeState(LoadLevel);
        else GameFSM.FSM.ChangeState(Name);
    }

    /// <summary>Goes back to where the player came from. Without a hub, ends the program.</summary>
    public static void Leave()
    {
        if (IsWithoutHub)
        {
            App.Quit();
            return;
        }
        Service.Get<ILoadingTransitionService>()
            .ShowLoadingTransition(GameFSM.FSM.ReturnToPreviousStateAsync, LoadingTransitionId.ExitMatch3, LoadingTransitionType.Rapid)
            .Forget("Leaving the level");
    }

    /// <summary>
    /// Adds something that an event shows after a win, before the reward. The sequences run in their order until one returns true, which means that it has
    /// shown something.
    /// </summary>
    public static void AddEORSequence(int order, Func<Task<bool>> sequence) => eorSequences[order] = sequence;

    /// <summary>Ends a level that can't go on: logs the error, goes to the hub and tells the player.</summary>
    public static void GiveUp(Exception error, string during)
    {
        EngineLog.Exception(error, during);
        if (!InMatch3) EventManager.Fire(FSM, new EventParams.HubWorld.ChangeState(HubStates.MainMenu));
        else if (!IsWithoutHub) GameFSM.FSM.ChangeState(Hub);
        AsyncCall.ShowErrorPopup(new LocID("Level_Failed")).Forget(during);
    }

    [BeforeFirstScene]
    static void Init()
    {
        FSM = new StateMachine(Name, onExit: _ => Tidy(StateMachine_OnExit));
        eorSequences.Clear();
        AfterLevelTutorial = null;
        EventBackground = null;
        levelFashionBoostersApplied = false;
    }

    [FSMContructor(callOrder: 100)]
    static void ConstructMatch3FSM(StateMachineConstructor root)
    {
        AddState(PlayLevel, _ => State_PlayMatch_OnEnter(), onUpdate: _ => Match3.CheckGameComplete());
        var pregame = AddState(Match3Pregame, _ => State_PreGame_OnEnter(), [Match3PanelIDs.PlayPanel]);
        var loading = new LoadingAsyncState(LoadLevel, State_LoadLevel_OnEnter, LoadingTransitionId.EnterMatch3);
        FSM.AddAsyncState(loading, PlayLevel, transitionName: "Level load complete");
        AddState(EndOfRound, _ => State_EndOfRound_OnEnter(), [Match3PanelIDs.EORPanel]);
        AddState(OutOfMoves, _ => Show(Match3PanelIDs.OutOfMovesPanel), [Match3PanelIDs.OutOfMovesPanel, UIPanelIds.Currency]);
        AddState(Rewards, _ => ShowEORPanels(), [Match3PanelIDs.EORPanel]);
        AddState(CheckExitLevel, _ => Show(Match3PanelIDs.ExitPanel), [Match3PanelIDs.ExitPanel]);
        AddState(RestartLevel, _ => State_RestartLevel_OnEnter(), [Match3PanelIDs.RetryPanel, UIPanelIds.Currency]);
        AddState(PurchaseBooster, State_PurchaseBooster_OnEnter, [Match3PanelIDs.BoosterPurchase, UIPanelIds.Currency]);
        AddState(ObstacleFTUE, State_ObstacleFTUE_OnEnter, [Match3PanelIDs.ObstacleFTUEPopup]);
        // PurchaseLifeRefill sells lives only in a level that is played alone; elsewhere PNL_OutOfLives does.
        FSM.AddAsyncState(new AsyncState(OutOfLives, () => AsyncCall.Try(Match3.Match3Api.PurchaseLifeRefill(), rethrowException: false)), Match3Pregame);
        foreach (var (from, targets) in transitions)
            foreach (string to in targets) FSM.AddTransition(from, to);
        FSM.AddGlobalTransition(pregame, name: "Begin anew", isEventTriggeredTransition: true).SetStartState(Match3Pregame);

        root.AddState(FSM);
        if (Match3TestLevel.IsInTestLevel) root.SetStartState(Name);
        ListenToBoards();
    }

    /// <param name="shown">The panels that are hidden when the state is left.</param>
    static State AddState(string name, Func<object?, Task> onEnter, PanelID[]? shown = null, Action<StateMachine>? onUpdate = null)
    {
        var state = new State(name, (_, payload) => Enter(payload).Forget(name), onUpdate, _ => Tidy(() => Hide(shown ?? [])));
        FSM.AddState(state);
        return state;

        async Task Enter(object? payload)
        {
            try { await onEnter(payload); }
            catch (Exception error) when (error is not OperationCanceledException) { GiveUp(error, $"Level state {name}"); }
        }
    }

    static State AddState(string name, Action<object?> onEnter, PanelID[]? shown = null, Action<StateMachine>? onUpdate = null) => AddState(name, payload =>
    {
        onEnter(payload);
        return Task.CompletedTask;
    }, shown, onUpdate);

    /// <summary>Runs what a state does when it is left. An error is only logged. When the game ends, nothing is done.</summary>
    static void Tidy(Action tidy)
    {
        if (GameFrameworkBootstrapper.FrameworkInitialised && GameFrameworkBootstrapper.Instance.Exists()) Guard.Run(tidy, "Leaving a level state");
    }

    // ---- The states ----

    static async Task State_PreGame_OnEnter()
    {
        while (!GameFrameworkBootstrapper.FrameworkInitialised) await Wait.NextFrame();
        if (Match3TestLevel.IsInTestLevel && Match3TestLevel.Instance!.SkipPregame)
        {
            StartLevel();
            return;
        }
        Match3.EndLevel().Forget("Ending the level");
        Panels.HideAllExcept(Match3PanelIDs.PlayPanel);
        Show(Match3PanelIDs.PlayPanel);
    }

    static void State_PlayMatch_OnEnter()
    {
        Show(Match3PanelIDs.Background);
        Show(Match3PanelIDs.MainPanel);
        LevelScreen?.RefreshBoostersCount();
        Hide(UIPanelIds.Currency);
        Report("start_level");
    }

    static Task State_EndOfRound_OnEnter()
    {
        Report("complete_level");
        return Match3.CompleteLevelAsync();
    }

    static async Task ShowEORPanels()
    {
        LevelScreen?.SetSkipButtonActive(false);
        try
        {
            foreach (var sequence in Match3TestLevel.IsInTestLevel ? [] : eorSequences.Values)
                if (await sequence()) break;
        }
        catch (Exception error) { EngineLog.Exception(error, "What an event shows after a win"); }
        if (InMatch3 && FSM.IsInState(Rewards)) Show(Match3PanelIDs.EORPanel);
    }

    static void State_RestartLevel_OnEnter()
    {
        Match3.ForgetContinue();
        if (!Match3.Match3Api.PlayerData.Lives.HasLives)
        {
            Leave();
            return;
        }
        Show(Match3PanelIDs.RetryPanel);
        Hide(UIPanelIds.Currency);
    }

    static void State_PurchaseBooster_OnEnter(object? payload)
    {
        if (payload == null)
        {
            EngineLog.Error("Somethings gone wrong! Most likely the payload is null! True");
            return;
        }
        var popup = (IBoosterPurchasePanel)Panels.Show(Match3PanelIDs.BoosterPurchase);
        Hide(UIPanelIds.HubNavBar);
        popup.SetUpPanelForBooster($"{payload}");
        if (!Match3TestLevel.IsInTestLevel) Show(UIPanelIds.Currency);
    }

    static void State_ObstacleFTUE_OnEnter(object? payload)
    {
        if (payload is not Match3ObstacleUnlockSettings obstacle) return;
        ((IObstacleUnlockedPanel)Panels.GetPanel(Match3PanelIDs.ObstacleFTUEPopup)).SetUpPanel(obstacle);
        Show(Match3PanelIDs.ObstacleFTUEPopup);
    }

    static void StateMachine_OnExit()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        Panels.Hide(UIPanelTags.Match3);
        Hide(UIPanelIds.Match3BackgroundOverlay);
        Match3.EndLevel().Forget("Ending the level");
        EventManager.Fire(FSM, new Match3CleanupEvent());
    }

    // ---- Helpers ----

    static ILevelScreen? LevelScreen => Panels.GetPanel(Match3PanelIDs.MainPanel) as ILevelScreen;

    /// <summary>Shows a panel unless it is open already.</summary>
    static void Show(PanelID panel)
    {
        if (!Panels.ActivePanels.Contains(panel)) Panels.Show(panel);
    }

    /// <summary>Hides only open panels, so that none is loaded just to be hidden.</summary>
    static void Hide(params PanelID[] panels)
    {
        foreach (var panel in panels)
            if (Panels.ActivePanels.Contains(panel)) Panels.Hide(panel);
    }

    static void Report(string eventName) =>
        Reporting.AppPlatform.LogEvent(eventName, new Dictionary<string, object?> { ["level_id"] = Levels.CurrentLevelIndex });
}
