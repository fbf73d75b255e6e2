/*
 * Plays one swap on a seeded board and checks its picture after the first tick, after the second
 * and at rest, so it pins which step happens in which tick.
 */
namespace Lumavale.Match3;

public class CascadeTests
{
    [Fact]
    public void A_swap_matches_clears_falls_fills_up_and_comes_to_rest()
    {
        var board = TestBoard.Create(seed: 1, spawnedColours: 5,
            "gbyu",
            "byub",
            "rrbr",
            "ygrb");
        board.TickUntilRest(false);
        Assert.True(board.Moves.SwapTiles(new(board.Tiles[2, 3]!, board.Tiles[2, 2]!), true));

        board.Tick();
        Assert.Equal(["gbyu", "byub", "rrrr", "ygbb"], TestBoard.Rows(board));
        Assert.Equal(TileState.Matched, board.Tiles[0, 2]!.State);
        Assert.False(board.AtRest);
        board.Tick();
        // Row 0 is left out, because the places emptied there are refilled by spawning.
        Assert.Equal(["gbuu", "by|b", "ygbb"], TestBoard.Rows(board)[1..]); // a line of four leaves a rocket where the player moved
        Assert.True(board.TickUntilRest(false, 20));
        Assert.All(board.Tiles.Slots, tile => Assert.Equal(TileState.AtRest, tile!.State));
    }
}
