namespace Lumavale.Match3.View;

// Carrying out the player's moves, and waiting for the next one.
public sealed partial class BoardUI
{
    bool firstMoveMade;

    /// <summary>Raised once for each board, before the first <see cref="MoveMade"/>.</summary>
    public event Action? FirstMoveMade;

    /// <summary>Raised when a swap or tap was carried out and counted.</summary>
    public event Action? MoveMade;

    /// <summary>Raised when a swap is over: it was carried out, taken back or dropped.</summary>
    public event Action<TileSwap, CancellationToken>? OnAfterTileSwapAttempted;

    async Task PerformTileSwap(TileSwap swap, CancellationToken token)
    {
        if (!AllViewsFinishedAnimating()) await WaitAllAnimationsComplete(token);
        // An explosion may have destroyed one of the tiles meanwhile, or the level may be over.
        bool areThere = PendingSwap != null && Board.Tiles[swap.TileAStartPosition] == swap.TileA && Board.Tiles[swap.TileBStartPosition] == swap.TileB;
        if (areThere && swap.IsValid(Board) && boardController.SwapTiles(swap)) OnMoveMade();
        else await TakeBack(swap, token);
        PendingSwap = null;
        OnAfterTileSwapAttempted?.Invoke(swap, token);
    }

    async Task TakeBack(TileSwap swap, CancellationToken token)
    {
        // When the moved piece has gone, the other one finds back to its cell by itself.
        if (tileViews.Has(swap.TileA))
        {
            EventManager.Fire(this, new TileSwapRevertedEvent(swap));
            ShowSwap(swap.TileA, swap.TileA.Position);
            ShowSwap(swap.TileB, swap.TileBStartPosition);
            await WaitAllAnimationsComplete(token);
        }
        boardController.UpdateBoard();
    }

    async Task PerformTileTap(BoardPosition position, CancellationToken token)
    {
        if (!AllViewsFinishedAnimating()) await WaitAllAnimationsComplete(token);
        // The move before this tap may have been the last one.
        if (!TakesMoves) pendingTap = null;
        if (pendingTap == null) return;
        bool isPerformed = false;
        for (int i = 0; i < OnTileTapPerformed.Count; i++) isPerformed |= await OnTileTapPerformed[i](position, token);
        if (!isPerformed)
        {
            isPerformed = Board.Positioning.TryGetTileAtPosition(position, out var tile) && tile.TileArchetype.CanTap(tile);
            if (isPerformed) boardController.TapTile(tile!);
            else boardController.UpdateBoard();
        }
        if (isPerformed) OnMoveMade();
        pendingTap = null;
    }

    void OnMoveMade()
    {
        if (!firstMoveMade)
        {
            firstMoveMade = true;
            FirstMoveMade?.Invoke();
        }
        MoveMade?.Invoke();
        ClearRestrictedInputTiles();
    }

    /// <summary>Moves the tile's view to the position, or back to its own.</summary>
    void ShowSwap(Tile? tile, BoardPosition position)
    {
        if (!tileViews.TryFind(tile, out var view)) return;
        EndLean(view);
        view.ViewArchetype.OnSwapped(view.Piece, position, view.ViewData, boardController);
    }

    /// <summary>Ticks the resting board and shows hints, until there is something else to do.</summary>
    async Task WaitUserInput(CancellationToken token)
    {
        float hintTimer = 0;
        AIMove? foundHint = null;
        while (!HasSomethingToDo(token))
        {
            bool hasRepaired = ValidateViews();
            if (hasRepaired) return;
            if (!InvokeAnyFalse(OnHintsEnabledPredicate)) hintTimer += Time.Delta;
            if (hintTimer >= ViewLibrary.AnimationSettings.AIHintTime)
            {
                hintTimer = 0;
                if (flashGravityOccasionally) FlashGravity();
                var hint = PreferredHintMove ?? RestrictedTilesHint;
                if (hint == null)
                {
                    foundHint ??= await FindAIMove(AIMoveSearchType.LargestMatch);
                    hint = foundHint;
                }
                // The player may have moved during the search.
                if (HasSomethingToDo(token)) return;
                // A board behind a screen shows no hint.
                if (hint is { } move && !IsCovered(BoardToWorldPosition(move.TileA))) ShowHint(move);
            }
            boardController.UpdateBoard();
            RefreshActiveViews();
            await Wait.NextFrame(token);
        }
    }

    bool HasSomethingToDo(CancellationToken token)
    {
        if (token.IsCancellationRequested || SimulatingWithAI || forceNextTick) return true;
        if (gameComplete || !MovePossible || !Board.AtRest) return true;
        return HasPendingSwap || HasPendingTap;
    }
}
