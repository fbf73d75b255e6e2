namespace Lumavale.Match3.View;

// The loop of a level. Each round carries out a move or ticks the board, and then updates the views. When the board rests, the player moves, or the board
// is shuffled.
public sealed partial class BoardUI
{
    /// <summary>Seconds until a board without a move is shuffled.</summary>
    const float ShuffleDelay = 1;

    readonly CachedValue<bool> movePossible;
    bool gameComplete;
    bool forceNextTick;

    /// <summary>True when a move exists on the resting board.</summary>
    public bool MovePossible => movePossible;

    /// <summary>Plays until the token is cancelled. An error is logged, and the board goes on without the move in which it happened.</summary>
    public async Task RunGame(CancellationToken token)
    {
        while (BoardContainer.Exists() && !token.IsCancellationRequested)
        {
            try
            {
                await UpdateBoard(token);
                if (token.IsCancellationRequested) break;
                bool mustTickOn = InvokeAnyFalse(OnAllowInputPredicate);
                if (Board.HasSettled && !gameComplete && !mustTickOn) await WaitPlayerMove(token);
                if (token.IsCancellationRequested) break;
                ValidateViews();
                CheckAutoWin();
            }
            catch (OperationCanceledException) when (token.IsCancellationRequested)
            {
                return; // the level service ends the views itself
            }
            catch (Exception error)
            {
                if (error is not OperationCanceledException) EngineLog.Exception(error, $"The game on the board of {Board.LevelProperties.LevelName}");
                ClearPendingInput();
                if (await Wait.NextFrame(token).OrCancelled()) return;
            }
        }
        DestroyBoard(); // does nothing when the level service has called it already
    }

    /// <summary>Ends the level for the player: the board settles, and no further move is asked for.</summary>
    public void ToggleGameComplete() => ToggleGame(complete: true);

    /// <summary>Lets the player go on with a level that was over. The combo is cleared, so that nobody praises the move that had lost the level.</summary>
    public void ToggleGameRestarted()
    {
        boardController.ClearCombo();
        ToggleGame(complete: false);
    }

    /// <summary>Makes the board tick on, although it waits for the player.</summary>
    public void ForceNextTick() => forceNextTick = true;

    /// <summary>Ends all views. The level service calls it before it destroys the container.</summary>
    public void DestroyBoard()
    {
        LightUp(null);
        // Screens keep the targets that they showed last, and these must not keep the board in memory.
        foreach (var target in boardController.Goals.SelectMany(goal => goal.GetTargets())) target.Counted -= OnGoalCounted;
        tileViews.Destroy(boardController, all: true);
        cellViews.Destroy(boardController, all: true);
    }

    void ToggleGame(bool complete)
    {
        gameComplete = complete;
        forceNextTick = true;
        ClearPendingInput();
    }

    async Task UpdateBoard(CancellationToken token)
    {
        if (PendingSwap is { } swap) await PerformTileSwap(swap, token);
        else if (pendingTap is { } position) await PerformTileTap(position, token);
        else boardController.UpdateBoard();

        movePossible.MarkDirty();
        if (token.IsCancellationRequested) return;
        RefreshActiveViews();
        await WaitAllAnimationsComplete(token);
    }

    async Task WaitPlayerMove(CancellationToken token)
    {
        forceNextTick = false;
        EventManager.Fire(this, new BoardAtRestEvent());
        boardController.ClearCombo();

        // When the last move has decided the level, a board without moves is not shuffled.
        bool goesOn = boardController.GameState == Match3GameState.InProgress;
        bool hasPendingMove = HasPendingSwap || HasPendingTap;
        bool isAIReady = SimulatingWithAI && inputEnabled && !gameComplete;
        if (goesOn && !hasPendingMove && IsStuck()) await ShuffleBoard(token);
        else if (goesOn && isAIReady && boardController.TurnsRemaining > 0) await SimulateAIMove(token);
        else
        {
            await WaitUserInput(token);
            EndHint();
        }
    }

    /// <summary>True when neither the player nor gravity can move a piece, and no new one comes.</summary>
    bool IsStuck()
    {
        if (!Board.AtRest || Board.TilesCanFall) return false;
        return !MovePossible && !Board.Spawning.CanSpawnNewTiles();
    }

    async Task ShuffleBoard(CancellationToken token)
    {
        EngineLog.Info("No moves possible, shuffling");
        Service.TryGet<Match3EffectsService>()?.AnnounceShuffle();
        await Wait.Seconds(ShuffleDelay, token);
        bool isMovePossible = Board.Moves.ShuffleUntilPossibleMove(recordAnalytics: true);
        EventManager.Fire(this, new BoardShuffledEvent());
        for (int i = 0; i < tileViews.Count; i++)
        {
            var view = tileViews[i];
            if (view.Piece.TileArchetype.SwapType == TileSwapType.SwapMatch) view.ViewArchetype.OnShuffled(view.Piece, view.ViewData, boardController);
        }
        await WaitAllAnimationsComplete(token);
        if (isMovePossible) return;

        EngineLog.Error($"No moves found in any shuffle, attempting to replace random tile with bomb (level: {boardController.Level.Name})");
        Service.Get<Match3InvalidStateRecoveryService>().RecoverNoPossibleMovesState();
    }

    void CheckAutoWin()
    {
        if (Service.TryGet<IMatch3Service>() is not { AutoWin: true }) return;
        boardController.SetRemainingTurns(1);
        foreach (var goal in boardController.Goals) goal.InstantlyCompleteGoal();
    }

    async Task DisableInputWhilePanNextSection()
    {
        inputEnabled = false;
        try
        {
            await Wait.Seconds(ViewLibrary.AnimationSettings.PanToNextSectionDelay + ViewLibrary.AnimationSettings.PanToNextSectionTime);
        }
        finally
        {
            inputEnabled = true;
        }
        GoalUI?.UpdateVisibleGoals();
    }
}
