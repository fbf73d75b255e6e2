namespace Lumavale.Match3;

/// <summary>
/// Finds the matches of a grid of tiles. Each board has its own; the list it answers is valid until the next search on the same
/// analyzer. Changes nothing and allocates only for matches that are stored.
/// </summary>
public sealed class MatchAnalyzer
{
    /// <summary>
    /// Squares first, then rows, then columns, each in board order. Both corners belong to the window. The swap decides where a power-up
    /// lands. With <paramref name="storeResults"/> off the search only answers <paramref name="matchFound"/>.
    /// </summary>
    public List<TileMatch> FindMatches(
        Grid<Tile?> tiles, bool exitOnFirstFound, BoardPosition min, BoardPosition max, TileSwap? swap, out bool matchFound, bool storeResults) =>
        throw new NotImplementedException();

    /// <summary>All matches of the whole grid.</summary>
    public List<TileMatch> FindMatches(Grid<Tile?> tiles, TileSwap? swap) =>
        FindMatches(tiles, false, default, (tiles.Width, tiles.Height), swap, out _, true);

    public bool HasMatches(Grid<Tile?> tiles, BoardPosition min, BoardPosition max)
    {
        FindMatches(tiles, true, min, max, null, out var matchFound, false);
        return matchFound;
    }

    /// <summary>After a swap was made: some match has a tile at one of its two positions.</summary>
    public bool HasMatches(Grid<Tile?> tiles, BoardPosition min, BoardPosition max, TileSwap swap) => throw new NotImplementedException();
}
