namespace Lumavale.Match3;

/// <summary>Resolves the matches of a board, one for each tick.</summary>
public sealed class BoardStateMatches(BoardState boardState)
{
    /// <summary>For each tile that a match takes, after the hook of its kind.</summary>
    public event Action<Tile, TileMatch>? TileMatched;

    /// <summary>Once for each match.</summary>
    public event Action<TileMatch>? OnMatch;

    public MatchAnalyzer MatchAnalyzer { get; } = new();

    /// <summary>Matches since the board last rested.</summary>
    public int CurrentMatchStreak { get; private set; }

    public void ResetMatchStreak() => CurrentMatchStreak = 0;

    /// <summary>Looks for matches in the active section and resolves the largest that is ready.</summary>
    public void FindNewMatches()
    {
        _ = (boardState, TileMatched, OnMatch);
        throw new NotImplementedException();
    }
}
