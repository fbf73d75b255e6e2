using Lumavale.Backend;
using Lumavale.Tutorial;

namespace Lumavale.Match3.View;

/// <summary>
/// Plays the game unattended: for tests, and to see how levels play. It presses every button that carries an <see cref="AIAutoPressButton"/>, makes moves,
/// and keeps the player's level within its range and the purse full.
/// </summary>
[NotPatchable]
public sealed class AutoplayService : IService
{
    const float SecondsBetweenPresses = .5f;
    const float SecondsBetweenMoves = 1;
    const float SecondsForTutorialStep = .5f;
    const int FewCoins = 9999, ManyCoins = 100_000;

    CancellationTokenSource? cancelSource;
    double lastAutopressTime, lastMatch3Time;

    public int StartLevel { get; set; } = 1;

    /// <summary>The last level. After it, play ends or, with <see cref="LoopForever"/>, begins again at <see cref="StartLevel"/>.</summary>
    public int EndLevel { get; set; } = 1;

    public bool LoopForever { get; set; }

    /// <summary>True to play the largest match instead of searching for the move that helps the goals most.</summary>
    public bool UseFastAI { get; set; }

    public AutoplayModes AutoplayMode { get; set; }

    static IFTUEStep? TutorialStep => Service.TryGet<IFTUEService>()?.ActiveStep;

    static IServerService Server => Service.Get<IServerService>();

    public void StartAutoplay()
    {
        StopAutoplay();
        cancelSource = new();
        AutoplayLoop(cancelSource.Token).Forget("Autoplay");
    }

    public void StopAutoplay()
    {
        cancelSource?.Cancel();
        cancelSource = null;
    }

    public static CurrentGameState GetCurrentGameState() => GameFSM.FSM.CurrentState switch
    {
        { Name: "HubWorld" } => CurrentGameState.Hub,
        StateMachine { Name: "Match3", CurrentState.Name: "Match3Pregame" } => CurrentGameState.PreGame,
        StateMachine { Name: "Match3", CurrentState.Name: "PlayLevel" } => CurrentGameState.Match3,
        _ => CurrentGameState.Unknown,
    };

    async Task AutoplayLoop(CancellationToken token)
    {
        bool isSetBackDue = true;
        while (!token.IsCancellationRequested)
        {
            if (GetCurrentGameState() == CurrentGameState.Hub && ServerService.IsDeveloper) isSetBackDue = await PrepareNextLevel(isSetBackDue);
            if (token.IsCancellationRequested) return;
            if (TutorialStep is { } step)
            {
                await Wait.Seconds(SecondsForTutorialStep);
                if (TutorialStep == step) step.AutoComplete();
            }
            else
            {
                if (GetCurrentGameState() == CurrentGameState.Match3) MakeMatch3Move();
                TryPressAutoPressButton();
            }
            await Wait.NextFrame();
        }
    }

    /// <summary>
    /// Fills the purse and sets the level, which only developers may do. A player above <see cref="StartLevel"/> is set back to it once, even when
    /// a win has just brought them there. Returns whether that is still to come.
    /// </summary>
    async Task<bool> PrepareNextLevel(bool isSetBackDue)
    {
        int level = Server.User.CurrentMatch3Level;
        if (ServerService.User.Currency.Coins <= FewCoins) await GrantCoins();
        EndLevel = Math.Max(EndLevel, StartLevel);
        if (isSetBackDue && level > StartLevel)
        {
            await SetLevel(StartLevel);
            return false;
        }
        bool isInRange = level >= StartLevel && level <= EndLevel;
        if (isInRange) return isSetBackDue;
        if (level < StartLevel || LoopForever) await SetLevel(StartLevel);
        else StopAutoplay();
        return isSetBackDue;
    }

    /// <summary>Tries to make a move, at most once a second.</summary>
    public void MakeMatch3Move()
    {
        if (Time.Now - lastMatch3Time < SecondsBetweenMoves) return;
        if (Service.TryGet<IFTUEService>() is { LevelFTUEStarted: false }) return; // a level's tutorial begins before the first move
        if (Service.TryGet<IMatch3Service>() is not { BoardUI: { } view, BoardController: { } board } || !view.MoveInputAllowed()) return;
        EngineLog.Info("Making match3 move");
        lastMatch3Time = Time.Now;
        var move = new Match3AI(board, humanised: true).GetPossibleMove(UseFastAI ? AIMoveSearchType.LargestMatchOrBomb : AIMoveSearchType.BestForGoal);
        if (move is { Type: AIMove.MoveType.TapTile }) view.SetPendingTap(move.Value.TileA);
        else if (move != null && board.BoardState.Tiles[move.Value.TileA] is { } tile) view.SetPendingSwap(tile, move.Value.TileB);
    }

    /// <summary>Presses one button, at most twice a second. That button is the last to be tried the next time.</summary>
    public bool TryPressAutoPressButton()
    {
        if (Time.Now - lastAutopressTime < SecondsBetweenPresses || PressShield.IsUp) return false;
        var buttons = AIAutoPressButton.activeButtons.ToArray();
        if (AutoplayMode != AutoplayModes.Default && Press(modes => (modes & AutoplayMode) != 0)) return true;
        return Press(modes => modes == AutoplayModes.Default);

        bool Press(Predicate<AutoplayModes> isWanted)
        {
            for (int i = 0; i < buttons.Length; i++)
            {
                if (!isWanted(buttons[i].AutoplayModes) || !buttons[i].TryActivate()) continue;
                EngineLog.Info("Pressing button");
                lastAutopressTime = Time.Now;
                var all = AIAutoPressButton.activeButtons;
                if (i < all.Count && all[i] == buttons[i]) (all[i], all[^1]) = (all[^1], all[i]);
                return true;
            }
            return false;
        }
    }

    /// <summary>Sets the coins to <see cref="ManyCoins"/> minus the few that the player has.</summary>
    public static Task GrantCoins() =>
        BehindBlocker(() => ServerService.User.Debug_SetVirtualCurrencyAsync(VirtualCurrencyNames.Cash, ManyCoins - ServerService.User.Currency.Coins));

    public static Task SetLevel(int level) => BehindBlocker(() => ServerService.User.Debug_SetMatch3LevelAsync(level));

    static async Task BehindBlocker(Func<Task> call)
    {
        Server.ShowPurchaseBlocker();
        try { await call(); }
        finally { Server.HidePurchaseBlocker(); }
    }
}
