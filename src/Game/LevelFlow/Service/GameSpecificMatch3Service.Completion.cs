using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Screens.Hub;

namespace Lumavale.LevelFlow;

// The end of a round. A win is reported before it is celebrated, and an error in the celebration does not keep the player from the reward.
public sealed partial class GameSpecificMatch3Service
{
    CancellationTokenSource? cancelLevelComplete;
    Task? saveMatch3Results;

    /// <summary>What the last won level has paid.</summary>
    [NotAuthored]
    public Match3CompleteLevelData LevelCompleteLevelData { get; private set; }

    /// <summary>True from a win until its streak has been shown; whoever shows it sets this to false.</summary>
    [NotAuthored]
    public bool NewStreakFlag { get; set; }

    static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>Decides the round. A lost one leads to the state "OutOfMoves", a won one to callout, bonus and the state "Rewards".</summary>
    public async Task CompleteLevelAsync()
    {
        cancelLevelComplete = new();
        if (BoardController is not { } board || BoardUI == null)
            throw new InvalidOperationException(
                $"Failed to complete match-3 level as board controller is null: {BoardController == null} or board ui is null: {BoardUI == null}");
        EngineLog.Info("Completing match-3 level: " + board.Level.Name);
        if (Panels.ActivePanels.Contains(Match3PanelIDs.BoosterToolTip)) Panels.Hide(Match3PanelIDs.BoosterToolTip);
        LevelCompleted = true;
        BoardUI.ToggleGameComplete();

        var state = DecideRound(board);
        var player = Match3Api.PlayerData;
        if (state == Match3GameState.GameWon)
        {
            // Counted as the backend does it, which begins at the unlock level. If its answer is lost, nothing would correct a different number.
            player.CurrentStreak = player.CurrentMatch3Level >= Match3Settings.WinStreakUnlockLevel ? PreviousWinStreak + 1 : 0;
            if (LifeConsumedForCurrentLevel) player.Lives.TryRechargeLife();
        }
        Announce(new LevelCompleteEvent(state, board.Level, (uint)player.CurrentMatch3Level));
        if (state != Match3GameState.GameWon)
        {
            CurrentLoseStreak++;
            // Waits for the charge of the last continue, because the next offer depends on it: its price, its boosters and the coins that are left.
            await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, continuePayment);
            if (BoardController == board) FSM_Match3.FSM.ChangeState(Match3States.OutOfMoves);
            return;
        }

        ReportWin(board);
        try { await ShowCallout(board.Level.Difficulty, cancelLevelComplete.Token); }
        catch (Exception error) { EngineLog.Exception(error, "The callout of the level"); }
        if (BoardController == board) await RunEndOfRoundBonusSequence();
        CurrentLoseStreak = 0;
        if (BoardController == board) FSM_Match3.FSM.ChangeState(Match3States.Rewards);
    }

    /// <summary>Waits, behind the blocker, until the last win is stored. If that has failed, the first caller gets the error.</summary>
    public async Task WaitMatch3ResultsSaved()
    {
        if (saveMatch3Results is not { } save) return;
        try { await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, save); }
        finally
        {
            if (saveMatch3Results == save) saveMatch3Results = null;
        }
    }

    /// <summary>Ends the callout early, when the player has seen enough of it.</summary>
    public void SkipLevelComplete() => cancelLevelComplete?.Cancel();

    /// <summary>Changes nothing, because no reward can be doubled.</summary>
    public Task<bool> DoubleLastMatch3Reward() => Task.FromResult(true);

    /// <summary>A board that doesn't come to rest in time has not decided the round itself. Without moves it is lost.</summary>
    Match3GameState DecideRound(BoardController board) =>
        AllGoalsDisplayingComplete ? Match3GameState.GameWon
        : board is { GameState: Match3GameState.InProgress, TurnsRemaining: <= 0, BoardState.AtRest: false } ? Match3GameState.GameLost
        : board.GameState;

    void ReportWin(BoardController board)
    {
        var player = Match3Api.PlayerData;
        var level = board.Level;
        // Boxes that are still shut are paid now: the bonus is about to spill their coins, and those could not be paid later.
        int spilled = board.BoardState.ExtraCash + Box_AddCash_TileArchetype.CountCashLeft(board.BoardState);
        uint coins = (uint)(Match3Settings.CompleteLevelCoins + spilled);
        uint stars = (uint)Match3Settings.GetDifficultySettings(level.Difficulty).GainedStars;
        LevelCompleteLevelData = new()
        {
            LevelID = (uint)player.CurrentMatch3Level, // an endless round doesn't raise this number
            Difficulty = level.Difficulty,
            AddedSCAmount = coins,
            NewSCAmount = player.SCCount - (uint)PromisedCoins + coins,
            AddedMetaCurrencyAmount = stars,
            NewMetaCurrencyAmount = player.MetaCurrencyCount + stars,
            Attempts = player.CurrentMatch3LevelAttempts,
            RemainingMoves = (uint)Math.Max(0, board.TurnsRemaining),
            ContinuesUsed = (uint)CurrentLevelContinuesUsed,
        };
        // The bar keeps the old amounts until the stars have flown into it. Only the price of a continue whose charge has no answer yet is taken off.
        if (!FSM_Match3.IsWithoutHub) Guarded(() =>
        {
            FSM_HubWorld.CurrencyPanel.ToggleAutoRefreshCurrenyEnabled(false);
            FSM_HubWorld.CurrencyPanel.SetCurrencyAmount(VirtualCurrencyNames.Cash, (int)(LevelCompleteLevelData.NewSCAmount - coins));
        });
        Announce(new LevelWonEvent(level, LevelCompleteLevelData.LevelID));
        Announce(new LevelWonEventLate());
        saveMatch3Results = Match3Api.LevelComplete(LevelCompleteLevelData);
        NewStreakFlag = true;
    }

    /// <summary>Shows the callout until its opening animation has ended.</summary>
    async Task ShowCallout(Match3LevelDifficulty difficulty, CancellationToken skip)
    {
        var id = difficulty switch
        {
            Match3LevelDifficulty.hard => Match3PanelIDs.EORCalloutPanelHard,
            Match3LevelDifficulty.superHard => Match3PanelIDs.EORCalloutPanelSuperHard,
            _ => Match3PanelIDs.EORCalloutPanel,
        };
        Announce(new LevelCompleteBannerAppearEvent());
        var callout = Panels.GetPanel(id);
        // The showing ends by a skip, or by an error that closes the panel.
        var showing = callout.ShowPopupAsync(cancellationToken: skip);
        await Wait.Until(() => callout.CurrentState == UIPanel.PanelOnState || showing.IsCompleted);
        Panels.Hide(id);
        if (await Wait.Until(() => callout.IsPanelClosed, skip).OrCancelled()) callout.Object.SetActive(false);
    }

    void Announce<T>(T message) where T : struct => Guarded(() => EventManager.Fire(this, message));

    /// <summary>Calls code of others. An error there must not stop the round.</summary>
    static void Guarded(Action others) => Guard.Run(others, "A listener of the level");
}
