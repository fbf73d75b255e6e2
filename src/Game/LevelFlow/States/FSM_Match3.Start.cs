using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Tutorial;

namespace Lumavale.LevelFlow;

// How a level begins: it is loaded behind the transition, its board slides in, and then banners, tutorials and power-ups have their turn.
public static partial class FSM_Match3
{
    static bool levelFashionBoostersApplied;

    /// <summary>Runs what follows when the board has slid in: an event's banner, then lessons, then the power-ups that the player has brought.</summary>
    public static async Task RunStartLevelFlow()
    {
        var board = Match3.BoardUI;
        if (Match3TestLevel.IsInTestLevel)
        {
            ShowGravity();
            return;
        }
        await GoOnWhateverFails(WaitForFirstAttemptBanner);
        if (Match3.BoardUI != board) return;
        board?.ToggleInputEnabled(true);
        // A player who has opened a popup meanwhile must close it first, because the tutorial points at the board.
        await Wait.Until(() => Match3.BoardUI != board || FSM.IsInState(Match3States.PlayLevel));
        if (Match3.BoardUI != board) return;
        if (Service.TryGet<IFTUEService>() is { } tutorial) await GoOnWhateverFails(tutorial.RunCurrentLevelFTUE);
        ShowGravity();
        if (Match3.BoardUI == board && IEndlessModeService.Active == null && AfterLevelTutorial is { } lesson) await GoOnWhateverFails(lesson);
        if (Match3.BoardUI == board) TryApplyFashionBoosters();

        static Task GoOnWhateverFails(Func<Task> step) => Guard.RunAsync(step, "The start of the level");

        void ShowGravity()
        {
            if (Match3.BoardUI == board && Match3.BoardController?.BoardState.Positioning.HasNonStandardGravityCells() == true) board?.FlashGravity();
        }
    }

    /// <summary>Brings the chosen power-ups and those of the win streak onto the board, once in each level.</summary>
    public static void TryApplyFashionBoosters()
    {
        if (levelFashionBoostersApplied) return;
        levelFashionBoostersApplied = true;
        ShowBoosterIntro().Forget("Bringing in the power-ups");
    }

    static void ListenToBoards()
    {
        EventManager.Listen<Match3BoardCreated>(() => Match3.BoardUI?.ToggleInputEnabled(Match3TestLevel.IsInTestLevel));
        EventManager.Listen<Match3BoardSlideInComplete>(() => RunStartLevelFlow().Forget("The start of the level"));
    }

    /// <summary>Completes normally even when the level can't be loaded, so that the transition uncovers the hub.</summary>
    static async Task State_LoadLevel_OnEnter()
    {
        while (!GameFrameworkBootstrapper.FrameworkInitialised) await Wait.NextFrame();
        try { await MakeLevel(); }
        catch (Exception error) when (!IsWithoutHub) { GiveUp(error, "Loading the level"); }
    }

    static async Task MakeLevel()
    {
        await Match3.EndLevel();
        var chosen = Match3TestLevel.IsInTestLevel ? Match3TestLevel.Instance : null;
        if (chosen is { TestLevel: null }) throw new InvalidOperationException("Demo level is null!");
        Panels.HideAll();
        if (await Levels.LoadLevel(Match3.NextLevelID, chosen?.Seed ?? 0) == null)
        {
            AsyncCall.ShowErrorPopup(new LocID("Level_Failed")).Forget();
            return;
        }
        GameStart.OpenEmpty("Level");
        Show(UIPanelIds.Match3BackgroundOverlay);
        levelFashionBoostersApplied = false;
        Match3.PlayLevel();
        EventManager.Fire(FSM, new LevelLoadedEvent());
    }

    static Task WaitForFirstAttemptBanner()
    {
        if (!EventManager.HasListeners<TryShowFirstAttemptBanner>()) return Task.CompletedTask;
        var closed = new TaskCompletionSource();
        EventManager.Fire(FSM, new TryShowFirstAttemptBanner(() => closed.TrySetResult()));
        return closed.Task;
    }

    static async Task ShowBoosterIntro()
    {
        if (Match3.BoardSlideInTaskSource is { } slide) await slide.Task;
        Panels.Show(Match3PanelIDs.IntroFashionBoosters);
    }
}
