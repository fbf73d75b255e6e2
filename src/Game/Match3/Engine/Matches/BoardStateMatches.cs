using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

/// <summary>Finds the matches of a board and resolves at most one in each tick.</summary>
public sealed class BoardStateMatches(BoardState boardState)
{
    /// <summary>The neighbours that have heard of the present match.</summary>
    readonly HashSet<uint> tilesMatched = [];

    /// <summary>Raised for each tile that a match clears, after the hook of its kind.</summary>
    public event Action<Tile, TileMatch>? TileMatched;

    /// <summary>Raised once for each match.</summary>
    public event Action<TileMatch>? OnMatch;

    public MatchAnalyzer MatchAnalyzer { get; } = new();

    /// <summary>Number of matches since the last move or rest: the steps of one cascade.</summary>
    public int CurrentMatchStreak { get; private set; }

    public void ResetMatchStreak() => CurrentMatchStreak = 0;

    /// <summary>Looks for matches in the active section and resolves the largest that is ready.</summary>
    public void FindNewMatches()
    {
        var (min, max) = boardState.PlayArea;
        var swap = boardState.Moves.LastSwap;
        var matches = MatchAnalyzer.FindMatches(boardState.Tiles, exitOnFirstFound: false, min, max, swap, out _, storeResults: true);
        if (ChooseMatch(matches, swap, out bool swapMatchWaits) is { } match)
        {
            MatchTiles(match);
            if (boardState.FirstTick) return; // What a new board lines up by itself hurts no neighbour.
            TellNeighbours(match);
            CurrentMatchStreak++;
            if (boardState.Animates)
                EventManager.Fire(this, new TileMatchEvent(CurrentMatchStreak, match.MatchColour, match.Tiles.Length, match.Tiles, IsInGoal(match)));
            OnMatch?.Invoke(match);
        }
        if (!swapMatchWaits) boardState.Moves.LastSwap = null;
    }

    // The match that a swap made is ready at once; any other only when no falling tile can still join it. If another match is chosen, the swap's own waits for
    // a later tick.
    TileMatch? ChooseMatch(List<TileMatch> matches, TileSwap? swap, out bool swapMatchWaits)
    {
        TileMatch? chosen = null;
        bool swapMatchMet = false;
        bool swapMatchChosen = false;
        foreach (var match in matches)
        {
            bool isOfSwap = swap is { } made && HasTileOf(match, made);
            swapMatchMet |= isOfSwap;
            if (match.Tiles.Length <= (chosen?.Tiles.Length ?? 0) || (!isOfSwap && !MatchSurroundedByRestingTiles(match))) continue;
            chosen = match;
            swapMatchChosen = isOfSwap;
        }
        swapMatchWaits = swapMatchMet && !swapMatchChosen;
        return chosen;
    }

    static bool HasTileOf(TileMatch match, TileSwap swap) =>
        match.ContainsTileAtPos(swap.TileA.Position) || (swap.TileB != null && match.ContainsTileAtPos(swap.TileB.Position));

    bool MatchSurroundedByRestingTiles(TileMatch match)
    {
        foreach (var tile in match.Tiles)
        {
            foreach (var direction in DirectionUtils.Directions)
            {
                var position = DirectionUtils.AddDirection(tile.Position, direction);
                if (!boardState.Positioning.CellCanAcceptTile(position)) continue;
                if (boardState.Tiles[position] is not { } neighbour || (neighbour as IMatchableTile)?.Colour != match.MatchColour) continue;
                if (neighbour.State != TileState.AtRest || neighbour.Animating) return false;
            }
        }
        return true;
    }

    void MatchTiles(TileMatch match)
    {
        var newTilePosition = match.MatchWillSpawnBooster ? match.CreateNewTilePosition : BoardPosition.None;
        foreach (var tile in match.Tiles)
        {
            if (!tile.Invincible)
            {
                tile.State = TileState.Matched;
                tile.RunAnimation(new(BoardAnimations.TileMatched, tile, TargetPos: newTilePosition), null, boardState);
                tile.TileArchetype.OnMatched(tile, match, boardState);
                TileMatched?.Invoke(tile, match);
            }
            foreach (var cell in boardState.Cells.At(tile.Position))
                if (IsInPlay(cell)) cell.CellArchetype.OnMatched(cell, tile, match, boardState);
        }
    }

    // Each neighbour hears of the match once, from the first matched tile that touches it.
    void TellNeighbours(TileMatch match)
    {
        tilesMatched.Clear();
        foreach (var matched in match.Tiles)
        {
            foreach (var direction in DirectionUtils.Directions)
            {
                if (!boardState.Positioning.TryGetTileAtPosition(DirectionUtils.AddDirection(matched.Position, direction), out var tile)) continue;
                if (!boardState.IsInPlay(tile.Position) || Array.IndexOf(match.Tiles, tile) >= 0) continue;
                if (!tilesMatched.Add(tile.TileArchetype.TileIdTrackedByMatchOrDamage(tile))) continue;
                tile.TileArchetype.OnMatchedAdjacent(tile, matched, match, boardState);
                foreach (var cell in boardState.Cells.At(tile.Position))
                    if (IsInPlay(cell)) cell.CellArchetype.OnMatchedAdjacent(cell, matched, boardState);
            }
        }
    }

    // Lets a sound differ for pink pieces that a goal still wants. It is false for all other colours.
    bool IsInGoal(TileMatch match)
    {
        if (match.MatchColour != TileColour.Pink) return false;
        foreach (var goal in boardState.Goals)
            foreach (var target in goal.GetTargets())
                if (target.TargetObject.TargetName == nameof(TileColour.Pink)) return !target.TargetAccomplished;
        return false;
    }

    // A larger cell of the next section may reach into this one. Such a cell is not in play: the goals of the next section don't count yet.
    bool IsInPlay([NotNullWhen(true)] Cell? cell) => cell != null && boardState.IsInPlay(cell.BoardPosition);
}
