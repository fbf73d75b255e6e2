namespace Lumavale.Match3;

/// <summary>Swaps on a board, whether any move is left, and shuffles.</summary>
public sealed class BoardStateMoves(BoardState boardState, IEnumerable<BoardPosition> preventShufflePositions)
{
    readonly HashSet<BoardPosition> preventShufflePositions = [.. preventShufflePositions];

    /// <summary>Raised when a shuffle ends.</summary>
    public event Action? Shuffle;

    public int ShuffleCount { get; set; }

    /// <summary>Power-ups given because no move was left.</summary>
    public int NoMovesRecoveryCount { get; set; }

    public bool MoveMadeSinceLastRest { get; set; }

    /// <summary>The last swap carried out, until its match is resolved: power-ups land on it.</summary>
    public TileSwap? LastSwap { get; set; }

    /// <summary>Positions whose tiles a shuffle never moves.</summary>
    public IReadOnlySet<BoardPosition> PreventShufflePositions => preventShufflePositions;

    /// <summary>Exchanges the two tiles if the swap is valid; kind hooks, animations and the tick are the caller's.</summary>
    public bool SwapTiles(TileSwap swap, bool logOnFailure) => throw new NotImplementedException();

    public void OnAttemptSwap(TileSwap swap)
    {
        swap.TileA.TileArchetype.OnAttemptSwap(swap.TileA, swap.TileB, boardState);
        swap.TileB?.TileArchetype.OnAttemptSwap(swap.TileB, swap.TileA, boardState);
    }

    /// <summary>Some tap or swap in the active section is a move. Leaves the grid as it was.</summary>
    public bool IsMovePossible() => throw new NotImplementedException();

    /// <summary>Rearranges the coloured pieces until a move exists; false, with the board unchanged, when none was found.</summary>
    public bool ShuffleUntilPossibleMove(bool recordAnalytics)
    {
        Shuffle?.Invoke();
        throw new NotImplementedException();
    }
}
