/*
 * Checks how matches are found and then resolved: the shape and the place for a power-up, the
 * order in which several matches go, and what holds a match back. Boards are drawn as rows of
 * letters, with (0, 0) at the top left. The first tests ask MatchAnalyzer directly, without
 * changing the board; the later ones go through Tick or FindNewMatches, which change the state of
 * the pieces.
 */
namespace Lumavale.Match3;

public class MatchTests
{
    /// <summary>
    /// The expected text gives the type, colour and positions, the length of each row in the match,
    /// and where a new piece would appear. A box has no rows. A box with a row of three through it
    /// becomes one MultiRow, and so do two rows that share a corner, with the new piece at that
    /// corner, (0, 2).
    /// </summary>
    [Theory]
    [InlineData("rrr/gbg", "HorizontalRow Red:(0,0),(1,0),(2,0) rows 3 new (1, 0)")]
    [InlineData("rgg/rbb/rgb", "VerticalRow Red:(0,0),(0,1),(0,2) rows 3 new (0, 1)")]
    [InlineData("rrg/rrb", "Box Red:(0,0),(1,0),(0,1),(1,1) rows  new (0, 1)")]
    [InlineData("rrr/rrg", "MultiRow Red:(0,0),(1,0),(0,1),(1,1),(2,0) rows 3 new (1, 0)")]
    [InlineData("rgb/rbg/rrr", "MultiRow Red:(0,2),(1,2),(2,2),(0,1),(0,0) rows 3,3 new (0, 2)")]
    [InlineData("rrr/ggg", "HorizontalRow Red:(0,0),(1,0),(2,0) rows 3 new (1, 0)|HorizontalRow Green:(0,1),(1,1),(2,1) rows 3 new (1, 1)")]
    [InlineData("rgr/grg", "")]
    public void Finds_each_shape(string rows, string matches)
    {
        var board = TestBoard.Create(rows.Split('/'));
        Assert.Equal(matches, string.Join('|', board.Matches.MatchAnalyzer.FindMatches(board.Tiles, null).Select(match =>
            $"{match.MatchType} {match} rows {string.Join(',', match.Rows.Select(row => row.Length))} new {match.CreateNewTilePosition}")));
    }

    [Fact]
    public void A_power_up_lands_where_the_player_moved_unless_that_piece_is_held()
    {
        var board = TestBoard.Create("rrrr");
        var moved = board.Tiles[3, 0]!;
        var swap = new TileSwap(moved, (4, 0)); // (4, 0) is off the board, so no other piece of the match has moved
        Assert.Equal((3, 0), Assert.Single(board.Matches.MatchAnalyzer.FindMatches(board.Tiles, swap)).CreateNewTilePosition);
        // The holder and the flag are all that changes between the two searches. The match still
        // has all four pieces, but the new one moves from (3, 0) to the first position.
        moved.Hold(this, TileHold.NoSwap);
        Assert.Equal((0, 0), Assert.Single(board.Matches.MatchAnalyzer.FindMatches(board.Tiles, swap)).CreateNewTilePosition);
    }

    [Fact]
    public void The_larger_match_goes_first_and_the_swap_is_remembered_until_its_own_is_resolved()
    {
        var board = TestBoard.Create(
            "ggyu",
            "bbgb",
            "ypup",
            "rrrr");
        var order = new List<string>();
        board.Matches.OnMatch += match => order.Add(match.ToString());
        board.Tick(); // clears what lies there from the beginning, without a word
        Assert.Empty(order);

        // The starting reds are gone, so four new ones go in. The swap below then puts a green at
        // (2, 0), which makes a row of three in row 0, and two matches wait at once.
        for (int x = 0; x < 4; x++) board.PlaceTile(TestBoard.Colours[(int)TileColour.Red].CreateTile((x, 3), board));
        Assert.True(board.Moves.SwapTiles(new(board.Tiles[2, 0]!, board.Tiles[2, 1]!), true));
        board.Tick();
        // The red match of four goes in this tick. It has nothing to do with the swap, so the swap
        // must still be known when the green match is resolved in the next one.
        Assert.NotNull(board.Moves.LastSwap);
        board.Tick();
        Assert.Null(board.Moves.LastSwap);
        Assert.Equal(["Red:(0,3),(1,3),(2,3),(3,3)", "Green:(0,0),(1,0),(2,0)"], order);
    }

    [Fact]
    public void A_match_waits_for_a_falling_piece_that_may_join_it()
    {
        var board = TestBoard.Create("rrrr");
        // Three resting reds would be a match by themselves. They must wait, or the fourth would
        // land too late to make it a match of four.
        board.Tiles[3, 0]!.State = TileState.Falling;
        board.Matches.FindNewMatches();
        Assert.Equal(TileState.AtRest, board.Tiles[0, 0]!.State);
        board.Tiles[3, 0]!.State = TileState.AtRest;
        board.Matches.FindNewMatches();
        Assert.All(board.AllTiles, tile => Assert.Equal(TileState.Matched, tile.State));
    }

    [Fact]
    public void Each_neighbour_hears_of_a_match_once()
    {
        var kind = new ListeningKind();
        var board = TestBoard.Create("ygb", "rgr", "brg");
        board.TickUntilRest(runAnimations: false);
        // The piece is two wide and covers (0, 0) and (1, 0). The swap makes a row of reds in row
        // 1, two of which lie right below it, so it would hear twice if each matched piece told
        // its neighbours.
        board.PlaceTile(new Tile(kind, (0, 0), 1, new(2, 1)));
        Assert.True(board.Moves.SwapTiles(new(board.Tiles[1, 2]!, board.Tiles[1, 1]!), true));
        board.Tick();
        Assert.Equal(1, kind.Heard);
    }

    sealed class ListeningKind : TileArchetype<Tile>
    {
        public int Heard { get; private set; }

        /// <summary>
        /// Counts calls, so a second notice for the same match would show.
        /// </summary>
        protected override void OnTileMatchedAdjacent(Tile tile, Tile matchedTile, TileMatch match, BoardState board) => Heard++;
    }
}
