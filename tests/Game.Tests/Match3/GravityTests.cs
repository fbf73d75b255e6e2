namespace Lumavale.Match3;

public class GravityTests
{
    [Theory]
    [InlineData("a column falls together", "r/g/./.", "././r/g")]
    [InlineData("past a blocker to the side", "r./x.", "../xr")]
    [InlineData("but a piece that comes straight down goes first", "rg/x.", "r./xg")]
    [InlineData("through passages to the next floor", "r/=/=/./.", "././././r")]
    [InlineData("not into a passage without an end", "r/=/=", "r/./.")]
    [InlineData("not through a wall", "R/.", "r/.")]
    [InlineData("not around the corner of a wall", "r_/x.", "r./x.")]
    [InlineData("wherever their cell sends them", "r^/>^", ".r/..")]
    [InlineData("to where two ways meet", "r/./^", "./r/.")]
    public void Tiles_fall(string how, string before, string after)
    {
        var board = TestBoard.Create(before.Split('/'));
        Assert.True(board.TickUntilRest(runAnimations: false, 50), how);
        Assert.Equal(after.Split('/'), TestBoard.Rows(board));
    }

    [Fact]
    public void A_tile_advances_one_cell_a_tick_and_rests_at_the_bottom()
    {
        var board = TestBoard.Create("r", ".", ".");
        var tile = board.Tiles[0, 0]!;
        board.Tick();
        Assert.Equal(((0, 1), TileState.Falling), (tile.Position, tile.State));
        board.Tick();
        Assert.Equal(((0, 2), TileState.AtRest), (tile.Position, tile.State));
    }

    [Fact]
    public void A_tile_that_is_caught_in_its_fall_stays_there()
    {
        var board = TestBoard.Create("r", ".", ".");
        board.Tick();
        board.Tiles[0, 1]!.Hold(this, TileHold.Frozen);
        Assert.True(board.TickUntilRest(runAnimations: false, 10));
        Assert.Equal([".", "r", "."], TestBoard.Rows(board));
    }

    [Fact]
    public void Pieces_slide_under_a_locked_power_up()
    {
        var board = TestBoard.Create("-r", ".x");
        board.Tiles[0, 0]!.Hold(this, TileHold.Frozen);
        Assert.True(board.TickUntilRest(runAnimations: false, 10));
        Assert.Equal(["-.", "rx"], TestBoard.Rows(board));
        Assert.False(board.TilesCanFall);
    }
}
