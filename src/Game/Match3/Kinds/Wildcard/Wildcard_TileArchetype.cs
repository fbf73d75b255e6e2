namespace Lumavale.Match3;

/// <summary>A coloured piece without a colour of its own: a swap gives it, for good, the colour of the best match that it can make there.</summary>
public class Wildcard_TileArchetype : StandardColour_TileArchetype
{
    public const string WildcardMatchedAnimEvent = "WildcardMatched";

    static readonly TileColour[] transformColours = [.. Enum.GetValues<TileColour>().Where(colour => colour != TileColour.Wildcard)];

    /// <summary>True when all wildcards in play try the colours together; otherwise only the one that is swapped does.</summary>
    public bool EnableMultiWildCardMatches { get; set; }

    /// <summary>
    /// Returns the match with the longer row if <paramref name="matchA"/> has a row of at least five pieces, else the match with more pieces. Returns
    /// <paramref name="matchB"/> when both are equal.
    /// </summary>
    public static TileMatch GetLargestMatch(TileMatch matchA, TileMatch matchB)
    {
        bool isLarger = matchA.LargestRowLength >= 5
            ? matchA.LargestRowLength > matchB.LargestRowLength
            : matchA.Tiles.Length > matchB.Tiles.Length;
        return isLarger ? matchA : matchB;
    }

    protected override void OnTileAttemptSwap(StandardColour_Tile tile, Tile? other, BoardState board)
    {
        if (tile.Colour == TileColour.Wildcard && FindBestMatch(tile, board) is { } match) board.Start(Reveal(tile, match, board));
    }

    TileMatch? FindBestMatch(StandardColour_Tile tile, BoardState board)
    {
        StandardColour_Tile[] wildcards = !EnableMultiWildCardMatches ? [tile] :
        [
            .. board.TilesInPlay.OfType<StandardColour_Tile>().Where(piece => piece.Colour == TileColour.Wildcard),
        ];
        var (min, max) = board.PlayArea;
        TileMatch? bestMatch = null;
        foreach (var colour in transformColours)
        {
            foreach (var wildcard in wildcards) wildcard.Colour = colour;
            var matches = board.Matches.MatchAnalyzer.FindMatches(board.Tiles, exitOnFirstFound: false, min, max, swap: null, out _, storeResults: true);
            foreach (var match in matches)
                if (match.ContainsTileAtPos(tile.Position)) bestMatch = bestMatch == null ? match : GetLargestMatch(bestMatch, match);
        }
        foreach (var wildcard in wildcards) wildcard.Colour = TileColour.Wildcard;
        return bestMatch;
    }

    // The match waits until the player has seen the colour come; then the board finds it like any other.
    static async Task Reveal(StandardColour_Tile tile, TileMatch match, BoardState board)
    {
        foreach (var piece in match.Tiles.Cast<StandardColour_Tile>())
        {
            piece.Colour = match.MatchColour;
            piece.Hold(tile, TileHold.Frozen | TileHold.Invincible | TileHold.NoMatch);
        }
        try
        {
            await tile.RunAnimationAsync(new(WildcardMatchedAnimEvent, tile), null, board);
        }
        finally
        {
            foreach (var piece in match.Tiles) piece.Release(tile);
            board.ForceBoardTickBeforeRest();
        }
    }
}
