namespace Lumavale.Match3.View;

// The move search: it finds the moves that hints show, and can play in the player's place.
public sealed partial class BoardUI
{
    readonly Match3AI match3AI;

    /// <summary>When set, the game plays itself, a move whenever the board rests.</summary>
    public AIMoveSearchType? AISimulateStrategy { get; set; }

    public bool SimulatingWithAI => AISimulateStrategy != null;

    /// <summary>True when each move of <see cref="AISimulateStrategy"/> waits for the space key.</summary>
    public bool AIWaitForSpaceKeyDown { get; set; }

    public event Action<AIMove>? AIMoveMade;

    /// <summary>Searches a copy of the board on another thread; the board can go on meanwhile.</summary>
    async Task<AIMove?> FindAIMove(AIMoveSearchType type)
    {
        match3AI.BoardController = boardController.Clone();
        return await Worker.Run(() => match3AI.GetPossibleMove(type));
    }

    async Task SimulateAIMove(CancellationToken token)
    {
        while (AIWaitForSpaceKeyDown && SimulatingWithAI && !Input.WentDown(Key.Space)) await Wait.NextFrame(token);
        if (AISimulateStrategy is not { } strategy) return;
        var found = await FindAIMove(strategy);
        if (boardController.TurnsRemaining < 1) return;
        if (found is not { } move)
        {
            EngineLog.Error("No AI move possible");
            return;
        }

        if (move.Type == AIMove.MoveType.TapTile) pendingTap = move.TileA;
        else
        {
            var tile = Board.Tiles[move.TileA] ?? throw new InvalidOperationException($"Invalid AI move, no tile found at position: {move.TileA}");
            var swap = CreateSwap(tile, move.TileB);
            PendingSwap = swap;
            ShowSwap(tile, swap.TileBStartPosition);
            ShowSwap(swap.TileB, tile.Position);
            await WaitAllAnimationsComplete(token);
        }
        AIMoveMade?.Invoke(move);
    }
}
