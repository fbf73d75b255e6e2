namespace Lumavale.Match3;

/// <summary>Makes swaps on a board, says whether any move is left, and shuffles.</summary>
public sealed class BoardStateMoves(BoardState boardState, IEnumerable<BoardPosition> preventShufflePositions)
{
    const int ShufflePasses = 2;
    const int AttemptsInPass = 1000;

    /// <summary>
    /// Number of shuffles in a row that may leave a match on the board. Such a match may take the last move with it, so later shuffles leave none.
    /// </summary>
    const int MostShufflesWithMatch = 3;

    readonly HashSet<BoardPosition> preventShufflePositions = [.. preventShufflePositions];
    readonly List<Tile> workingTiles = [];

    /// <summary>Raised when a shuffle ends.</summary>
    public event Action? Shuffle;

    public int ShuffleCount { get; set; }

    /// <summary>Number of power-ups that were given because no move was left.</summary>
    public int NoMovesRecoveryCount { get; set; }

    public bool MoveMadeSinceLastRest { get; set; }

    internal int ShufflesSinceMove { get; set; }

    /// <summary>
    /// The last swap, until its match is resolved; the match's power-up appears there. A swap that is only tried takes its place, so moves are tried on a
    /// board at rest.
    /// </summary>
    public TileSwap? LastSwap { get; set; }

    /// <summary>Positions whose tiles a shuffle never moves.</summary>
    public IReadOnlySet<BoardPosition> PreventShufflePositions => preventShufflePositions;

    public void LogMoveMade() => (MoveMadeSinceLastRest, ShufflesSinceMove) = (true, 0);

    /// <summary>Exchanges the two tiles if the swap is valid. The caller runs the kinds' hooks, the animations and the tick.</summary>
    public bool SwapTiles(TileSwap swap, bool logOnFailure)
    {
        var tiles = boardState.Tiles;
        if (swap.SwapInvalidReason(boardState) is { } reason)
        {
            if (logOnFailure) EngineLog.Error($"Tile swap is invalid {swap}, reason: {reason}");
            return false;
        }
        if (tiles[swap.TileA.Position] != swap.TileA || tiles[swap.TileBStartPosition] != swap.TileB)
        {
            if (logOnFailure)
            {
                EngineLog.Error($"Board state is invalid, swap tile not at expected position on level {boardState.LevelProperties.LevelName}. "
                    + $"Expected pos: {swap.TileA.Position}");
            }
            return false;
        }
        Exchange(swap);
        return true;
    }

    public void OnAttemptSwap(TileSwap swap)
    {
        swap.TileA.TileArchetype.OnAttemptSwap(swap.TileA, swap.TileB, boardState);
        swap.TileB?.TileArchetype.OnAttemptSwap(swap.TileB, swap.TileA, boardState);
    }

    /// <summary>True when some tap or swap in the active section is a move. The board is the same afterwards.</summary>
    public bool IsMovePossible()
    {
        workingTiles.Clear();
        foreach (var tile in boardState.TilesInPlay)
        {
            var kind = tile.TileArchetype;
            if (kind.CanTap(tile)) return true;
            if (kind.SwapType == TileSwapType.SwapMatch) workingTiles.Add(tile);
            if (kind.SwapType != TileSwapType.SwapAlways) continue;
            foreach (var direction in DirectionUtils.Directions)
                if (CanMoveTo(tile, direction, out _)) return true;
        }

        foreach (var tile in workingTiles)
        {
            foreach (var direction in DirectionUtils.Directions)
            {
                if (CanMoveTo(tile, direction, out var swap) && TrySwap(swap) != null) return true;
            }
        }
        return false;
    }

    /// <summary>Rearranges the free coloured pieces until a move exists. False when no such arrangement was found; the board is unchanged then.</summary>
    public bool ShuffleUntilPossibleMove(bool recordAnalytics)
    {
        if (recordAnalytics) ShuffleCount++;
        var order = boardState.TilesInPlay.Where(CanShuffle).ToArray();
        var (min, max) = boardState.PlayArea;

        ShufflesSinceMove++;
        int passes = ShufflesSinceMove > MostShufflesWithMatch ? 1 : ShufflePasses;
        for (int attempt = 0; attempt < passes * AttemptsInPass; attempt++)
        {
            boardState.Random.Shuffle<Tile>(order);
            ExchangePairs(order);
            // The second pass also accepts an arrangement that already holds a match.
            bool isAccepted = attempt >= AttemptsInPass || !boardState.Matches.MatchAnalyzer.HasMatches(boardState.Tiles, min, max);
            if (isAccepted && IsMovePossible())
            {
                Shuffle?.Invoke();
                return true;
            }
            ExchangePairs(order);
        }
        if (recordAnalytics) Shuffle?.Invoke(); // a shuffle in vain is counted, too
        return false;
    }

    /// <summary>True when the board would accept a swap of the tile in that direction. A swap that needs a match may still fail for want of one.</summary>
    internal bool CanMoveTo(Tile tile, Direction direction, out TileSwap swap)
    {
        var position = DirectionUtils.AddDirection(tile.Position, direction);
        swap = boardState.Positioning.TryGetTileAtPosition(position, out var other) ? new(tile, other) : new(tile, position);
        return boardState.Positioning.CellCanAcceptTile(position) && swap.IsValid(boardState);
    }

    /// <summary>
    /// Makes a valid swap, looks for its match and takes the swap back. Returns the colour of the match; null when there is none, or when the other piece swaps
    /// without one.
    /// </summary>
    internal TileColour? TrySwap(TileSwap swap)
    {
        if (swap.TileB != null && swap.TileB.TileArchetype.SwapType != TileSwapType.SwapMatch) return null;
        Exchange(swap);
        var colour = FindMatchOf(swap);
        UndoSwap(swap.TileA, swap.TileAStartPosition, swap.TileB);
        return colour;
    }

    // A match elsewhere, such as one of locked pieces, does not make the swap a move.
    TileColour? FindMatchOf(TileSwap swap)
    {
        var (min, max) = boardState.PlayArea;
        var a = swap.TileAStartPosition;
        var b = swap.TileBStartPosition;
        // Three pieces make a match, so none of them is more than two cells away.
        min = new(Math.Max(Math.Min(a.X, b.X) - 2, min.X), Math.Max(Math.Min(a.Y, b.Y) - 2, min.Y));
        max = new(Math.Min(Math.Max(a.X, b.X) + 2, max.X), Math.Min(Math.Max(a.Y, b.Y) + 2, max.Y));
        var matches = boardState.Matches.MatchAnalyzer.FindMatches(boardState.Tiles, exitOnFirstFound: false, min, max, swap: null, out _, storeResults: true);
        foreach (var match in matches)
            if (match.ContainsTileAtPos(a) || match.ContainsTileAtPos(b)) return match.MatchColour;
        return null;
    }

    /// <summary>Takes back a swap that was only tried, without asking the kinds.</summary>
    internal void UndoSwap(Tile tile, BoardPosition from, Tile? other) => Exchange(other != null ? new(tile, other) : new(tile, from));

    void Exchange(TileSwap swap)
    {
        var tiles = boardState.Tiles;
        var from = swap.TileA.Position;
        tiles[from] = swap.TileB;
        tiles[swap.TileBStartPosition] = swap.TileA;
        swap.TileA.Position = swap.TileBStartPosition;
        if (swap.TileB != null) swap.TileB.Position = from;
        LastSwap = swap;
    }

    bool CanShuffle(Tile tile) =>
        tile.IsFree && tile.TileArchetype.HasTag(TileTag.StandardColour) && !preventShufflePositions.Contains(tile.Position);

    // Exchanges the first piece with the last one, and so on inward. Doing it again undoes it.
    void ExchangePairs(Tile[] order)
    {
        for (int i = 0; i < order.Length / 2; i++)
        {
            var one = order[i];
            var other = order[^(i + 1)];
            (one.Position, other.Position) = (other.Position, one.Position);
            // A piece that has fallen in circles stays where it is, and so must the piece that takes its place.
            (one.StepsFallen, other.StepsFallen) = (other.StepsFallen, one.StepsFallen);
            boardState.Tiles[one.Position] = one;
            boardState.Tiles[other.Position] = other;
        }
    }
}
