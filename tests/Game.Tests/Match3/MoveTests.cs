/*
 * Checks which moves a player may make, how the game finds out whether one is left, and what a
 * shuffle does when none is. Boards are drawn as letters, and Hold restricts single pieces under a
 * holder and a flag. The searches work on the live board, so several tests compare LayoutHashCode
 * before and after to show that it is left as it was. Match3AI and Moves must agree on what is
 * possible.
 */
namespace Lumavale.Match3;

public class MoveTests
{
    [Fact]
    public void A_refused_swap_says_why()
    {
        // The capital B is a piece with a wall below it, between (2, 0) and (2, 1); x is a fixed
        // box and the dot is a free place.
        var board = TestBoard.Create("rgB.", "xbyu", "ugrb");
        var r = board.Tiles[0, 0]!;
        var g = board.Tiles[1, 0]!;
        var b = board.Tiles[2, 0]!;
        // No reason is given although this swap makes no match: the check is about whether the
        // pieces can move, not whether it pays.
        Assert.Null(new TileSwap(r, g).SwapInvalidReason(board));
        Assert.Null(new TileSwap(b, (3, 0)).SwapInvalidReason(board));
        Assert.Equal("Tile at position (0, 0) is not adjacent to position: (2, 0)", new TileSwap(r, b).SwapInvalidReason(board));
        Assert.Equal("Tile B is a fixed tile (has tile archetype: Blocker)", new TileSwap(r, board.Tiles[0, 1]!).SwapInvalidReason(board));
        Assert.Equal("There is a wall between these positions", new TileSwap(board.Tiles[2, 1]!, b).SwapInvalidReason(board));
        g.Hold(this, TileHold.NoMatch);
        Assert.Equal("Tile A cannot be matched with", new TileSwap(g, r).SwapInvalidReason(board));
        // The held piece is second in this swap and was first in the one above, hence Tile B here
        // and Tile A there.
        g.Hold(this, TileHold.Frozen);
        Assert.Equal("Tile B is currently can't be swapped", new TileSwap(r, g).SwapInvalidReason(board));

        // From 8 columns on, the first one is out of play.
        board = TestBoard.Create("rgbyugby");
        Assert.Equal("Tile B position is outside active section on board", new TileSwap(board.Tiles[1, 0]!, board.Tiles[0, 0]!).SwapInvalidReason(board));
    }

    /// <summary>
    /// In the first case, swapping the two pieces of column 1 makes three reds in row 0. In the
    /// last, the gap is filled by a box, which can't be swapped away.
    /// </summary>
    [Theory]
    [InlineData("rgr/grb", true)]
    [InlineData("rgb/byg", false)]
    [InlineData("rr.r", true)] // into a free place
    [InlineData("rrxr", false)]
    public void Knows_whether_a_move_is_left_and_leaves_the_board_alone(string rows, bool possible)
    {
        var board = TestBoard.Create(rows.Split('/'));
        int before = board.LayoutHashCode();
        Assert.Equal(possible, board.Moves.IsMovePossible());
        Assert.Equal(possible, Match3AI.FindAllPossibleMoves(new(new(), board, [])).Count > 0);
        Assert.Equal(before, board.LayoutHashCode());
    }

    [Fact]
    public void A_match_of_locked_pieces_elsewhere_makes_no_move_possible()
    {
        var board = TestBoard.Create("rrr#gb", "byg#yu");
        // The three reds already match but can't be swapped. A search that only asks whether the
        // board has a match after a swap would find them after any swap on the right and report a
        // move that does nothing.
        foreach (var tile in board.AllTiles) tile.Hold(this, tile.Position is { X: < 3, Y: 0 } ? TileHold.NoSwap : TileHold.None);
        Assert.False(board.Moves.IsMovePossible());
    }

    [Fact]
    public void A_power_up_is_not_moved_where_the_board_would_refuse_it()
    {
        var board = TestBoard.Create("r@b", "gyu");
        board.Tiles[0, 0]!.Hold(this, TileHold.NoMatch); // as under a tape
        // A tap on the bomb and swaps down and to the right are offered. The swap to the left is
        // missing, since the board would refuse the held piece at (0, 0).
        Assert.Equal(["(1,0)", "(1,0)-(1,1)", "(1,0)-(2,0)"], Match3AI.FindAllPossibleMoves(new(new(), board, [])).Select(move => move.ToString()));
    }

    [Fact]
    public void A_shuffle_gives_a_move_without_a_match_and_the_same_one_for_a_seed()
    {
        string[] rows = ["rgbx", "gbrg", "brgb"];
        var board = TestBoard.Create(7, rows);
        var again = TestBoard.Create(7, rows);
        foreach (var shuffled in (BoardState[])[board, again])
        {
            // The frozen piece in the middle must keep its place, like the box at (3, 0); both are
            // checked by letter at the end.
            shuffled.Tiles[1, 1]!.Hold(this, TileHold.Frozen);
            Assert.False(shuffled.Moves.IsMovePossible());
            Assert.True(shuffled.Moves.ShuffleUntilPossibleMove(recordAnalytics: true));
            Assert.True(shuffled.Moves.IsMovePossible());
            // A shuffle must leave a move but no finished match, which would clear without the
            // player.
            Assert.False(shuffled.Matches.MatchAnalyzer.HasMatches(shuffled.Tiles, default, (3, 2)));
        }
        Assert.Equal(TestBoard.Rows(board), TestBoard.Rows(again));
        Assert.Equal(('x', 'b'), (TestBoard.Rows(board)[0][3], TestBoard.Rows(board)[1][1]));

        // Six pieces of six colours can't form a match in any order. The shuffle must say so and
        // put the board back as it was.
        board = TestBoard.Create("rgb", "yup");
        Assert.False(board.Moves.ShuffleUntilPossibleMove(recordAnalytics: false));
        Assert.Equal(["rgb", "yup"], TestBoard.Rows(board));
    }

    [Fact]
    public void Shuffles_that_only_bring_matches_give_up_until_the_player_moves()
    {
        var board = TestBoard.Create("ggr#grr", "##r####"); // there is a move only while the right part is a match
        foreach (int x in (int[])[0, 1]) board.Tiles[x, 0]!.Hold(this, TileHold.NoSwap);
        Assert.False(board.Moves.IsMovePossible());
        // Three shuffles in a row may report success, and the fourth gives up, so that a board
        // which gains nothing from shuffling does not go on for ever. LogMoveMade starts the count
        // again.
        Assert.Equal([true, true, true, false], Enumerable.Range(0, 4).Select(_ => board.Moves.ShuffleUntilPossibleMove(recordAnalytics: true)).ToArray());
        board.Moves.LogMoveMade();
        Assert.True(board.Moves.ShuffleUntilPossibleMove(recordAnalytics: true));
    }

    [Fact]
    public void The_search_finds_the_largest_match_and_always_the_same_move()
    {
        var controller = new BoardController(new(), TestBoard.Create("rrgrr", "bgrgb", "ybgyb", "gyubb"), []);
        int before = controller.BoardState.LayoutHashCode();
        // Swapping column 2 brings a red up between two pairs and makes five in a row. The same
        // swap also gives three greens in row 1, but the larger match decides the colour.
        Assert.Equal(
            new AIMove(AIMove.MoveType.SwapTiles, (2, 0), (2, 1), TileColour.Red),
            new Match3AI(controller).GetPossibleMove(AIMoveSearchType.LargestMatch));
        foreach (var type in Enum.GetValues<AIMoveSearchType>())
        {
            // CachedMoveset needs a prepared set of moves; without one it throws, which is
            // asserted at the end.
            if (type == AIMoveSearchType.CachedMoveset) continue;
            var move = new Match3AI(controller, humanised: true).GetPossibleMove(type);
            Assert.NotNull(move);
            // The humanised search must not be random between calls either: a fresh AI on the same
            // board gives the same move.
            Assert.Equal(move, new Match3AI(controller, humanised: true).GetPossibleMove(type));
        }
        Assert.Equal(before, controller.BoardState.LayoutHashCode());
        Assert.Throws<InvalidOperationException>(() => new Match3AI(controller).GetPossibleMove(AIMoveSearchType.CachedMoveset));
    }
}
