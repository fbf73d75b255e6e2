using Lumavale.Match3;

namespace Lumavale.LevelFlow;

// Counts the colours on a board. Moves are also tried out on worker threads, so nothing but the given board may be used here.
public sealed partial class GameSpecificMatch3Service
{
    /// <summary>
    /// The most common colour or, with an index above 0, one of the next. Of equally common colours, the first in board order comes first. Null when there are
    /// not that many colours. Pieces that an effect holds and pieces under a cover do not count.
    /// </summary>
    public static TileColour? GetPopularBoardColour(
        BoardState board, int popularityIndex = 0, Predicate<StandardColour_Tile>? tilePredicate = null, bool includeDestroyed = false)
    {
        if (popularityIndex < 0) return null;
        var colours = new Dictionary<TileColour, int>();
        GetPopularBoardColours(board, colours, tilePredicate, includeDestroyed);
        foreach (var (colour, _) in colours.OrderByDescending(entry => entry.Value).Skip(popularityIndex)) return colour;
        return null;
    }

    /// <summary>Adds the number of pieces of each colour to the counts.</summary>
    public static void GetPopularBoardColours(
        BoardState board, Dictionary<TileColour, int> counts, Predicate<StandardColour_Tile>? tilePredicate = null, bool includeDestroyed = false)
    {
        foreach (var tile in board.TilesInPlay)
        {
            if (tile is not StandardColour_Tile { Frozen: false, Invincible: false } piece || tilePredicate?.Invoke(piece) == false) continue;
            if (piece.State == TileState.Destroyed && !includeDestroyed) continue;
            counts[piece.Colour] = counts.GetValueOrDefault(piece.Colour) + 1;
        }
    }
}
