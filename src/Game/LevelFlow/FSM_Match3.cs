using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;

namespace Lumavale.LevelFlow;

/// <summary>
/// The flow of a level, a machine inside the root machine: it is loaded and played, its end is shown, and the next one follows, or the hub. A scene with a
/// <see cref="Match3TestLevel"/> begins here.
/// </summary>
public static class FSM_Match3
{
    public static StateMachine FSM { get; private set; } = null!;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static UIPanelService Panels => Service.Get<UIPanelService>();

    [BeforeFirstScene]
    static void Init() => FSM = new StateMachine("Match3");

    [FSMContructor(100)]
    static void ConstructMatch3FSM(StateMachineConstructor root)
    {
        FSM.AddState(new State("PlayLevel", (_, _) => Panels.Show(Match3PanelIDs.MainPanel), _ => Match3.CheckGameComplete()))
            .AddState(new State("EndOfRound", (_, _) => EndRound().Forget("The end of the round")))
            .AddState(new State("Rewards", (_, _) => ShowResult(Match3PanelIDs.EORPanel).Forget("The result")))
            .AddState(new State("RestartLevel", (_, _) => ShowResult(Match3PanelIDs.RetryPanel).Forget("The result")));
        FSM.AddAsyncState(new AsyncState("LoadLevel", LoadLevel), "PlayLevel", transitionName: "Level load complete")
            .AddTransition("PlayLevel", "EndOfRound")
            .AddTransition("EndOfRound", "Rewards")
            .AddTransition("EndOfRound", "RestartLevel")
            .AddTransition("Rewards", "LoadLevel")
            .AddTransition("RestartLevel", "LoadLevel")
            .SetStartState("LoadLevel");
        root.AddState(FSM);
        if (Match3TestLevel.IsInTestLevel) root.SetStartState("Match3");
    }

    static async Task LoadLevel()
    {
        while (!GameFrameworkBootstrapper.FrameworkInitialised) await Wait.NextFrame();
        await Service.Get<ILoadingTransitionService>().ShowLoadingTransition(MakeLevel, LoadingTransitionId.EnterMatch3);
    }

    static async Task MakeLevel()
    {
        await Match3.EndLevel();
        var chosen = Match3TestLevel.IsInTestLevel ? Match3TestLevel.Instance : null;
        if (chosen is { TestLevel: null }) throw new InvalidOperationException("Demo level is null!");
        Panels.HideAll();
        var levels = Service.Get<GameSpecificMatch3LevelService>();
        if (await levels.LoadLevel(Match3.Match3Api.PlayerData.CurrentMatch3Level, chosen?.Seed ?? 0) == null) return;
        Scenes.Load(Assets.Load<SceneObject>("scenes/level"));
        await Wait.NextFrame(); // from now on the garden follows the camera
        Match3.PlayLevel();
        Service.Get<Match3EffectsService>().WarmupEffects();
        EventManager.Fire(FSM, new LevelLoadedEvent());
    }

    static async Task EndRound()
    {
        var board = Match3.BoardController!;
        var isWon = board.AllGoalsComplete;
        Match3.LevelCompleted = true;
        try
        {
            Match3.BoardUI?.ToggleGameComplete();
            var number = (uint)Service.Get<GameSpecificMatch3LevelService>().CurrentLevelIndex;
            var win = new Match3CompleteLevelData { LevelID = number, AddedSCAmount = (uint)BaseMatch3Settings.Instance.CompleteLevelCoins, RemainingMoves = (uint)board.TurnsRemaining };
            var report = isWon && !Match3TestLevel.IsInTestLevel ? Match3.Match3Api.LevelComplete(win) : Task.CompletedTask;
            EventManager.Fire(Match3, new LevelCompleteEvent(isWon ? Match3GameState.GameWon : Match3GameState.GameLost, board.Level, number));
            await Wait.Seconds(.6f);
            if (isWon) await Match3.RunEndOfRoundBonusSequence();
            await AsyncCall.Try(report, loadingScreenType: report.IsCompleted ? AsyncCall.LoadingScreenType.None : AsyncCall.LoadingScreenType.PurchaseBlocker, rethrowException: false);
        }
        finally
        {
            // Whatever goes wrong on the way, the player sees the result and can go on.
            if (Match3.BoardController == board) FSM.ChangeState(isWon ? "Rewards" : "RestartLevel");
        }
    }

    static async Task ShowResult(PanelID panel)
    {
        if (await Panels.GetPanel(panel).ShowPopupAsync() == UIPanel.PopupResult_Cancel) await Service.Get<ILoadingTransitionService>().ShowLoadingTransition(Leave, LoadingTransitionId.ExitMatch3);
        else FSM.ChangeState("LoadLevel");
    }

    static async Task Leave()
    {
        await Match3.EndLevel();
        Panels.HideAll();
        GameFSM.FSM.ChangeState("HubWorld");
    }
}
