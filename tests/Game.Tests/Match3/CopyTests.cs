/*
 * Checks three ways of keeping a board: a clone that can be played on by itself, a layout written
 * as one line, and a recording of moves. Each test builds its board from text and compares the
 * result with the live board or with exact strings.
 */
namespace Lumavale.Match3;

public class CopyTests
{
    [Fact]
    public void A_copy_has_its_own_pieces_and_goes_on_with_the_same_numbers()
    {
        var board = TestBoard.Create("rgb", "gb.", "r..");
        var large = new Tile(TestBoard.BlockerKind, (1, 2), 1, new(2, 2));
        board.PlaceTile(large);
        board.MarkedHomingPositions.Add(new((1, 2), large) { TotalSimaltaniousTargets = 3 });
        board.AddCounter("Hits", 2);
        var copy = board.Clone();

        Assert.Equal(board.LayoutHashCode(), copy.LayoutHashCode());
        // With one shared stream the second draw would give the next number, and the two would
        // differ.
        Assert.Equal(board.Random.NextUInt(), copy.Random.NextUInt());
        var copied = copy.Tiles[1, 2]!;
        Assert.NotSame(large, copied);
        Assert.Equal(large.TileId, copied.TileId);
        // Both positions belong to the large tile, so the copy must hold one new tile there and
        // not one for each position.
        Assert.Same(copied, copy.Tiles[2, 1]);
        Assert.Equal(2, copy.GetCounter("Hits"));

        var target = Assert.Single(copy.MarkedHomingPositions);
        // The marked target has to point at the copied tile, or homing on the copy would reach
        // into the first board.
        Assert.Same(copied, target.TargetTile);
        target.TotalSimaltaniousTargets--;
        copied.Damage(1, copy);
        Assert.True(board.HomingPositionReserved((1, 2), out int count));
        Assert.Equal((3, TileState.AtRest), (count, large.State));
    }

    [Fact]
    public void The_layout_in_one_line_counts_what_is_empty()
    {
        var board = TestBoard.Create(".##x", "####", ".###");
        // Empty positions at the end of a row leave just the comma, and a wholly empty row leaves
        // nothing between its slashes.
        Assert.Equal("c,1,c x//c,/", board.GetLayoutString(false)); // the 1 stands for two empty positions
        Assert.Equal($"c,1,c x+{board.Tiles[3, 0]!.TileId}//c,/", board.GetLayoutString(true));
    }

    [Fact]
    public void A_recording_holds_moves_that_stand_and_what_they_changed()
    {
        var controller = new BoardController(new() { Name = "Test" }, TestBoard.Create("rgr", "grb"), []);
        controller.EnableRecording(false);
        var recording = controller.Recording!;
        var board = controller.BoardState;
        controller.UpdateBoard();
        // This swap gives ggr over rrb, which matches nothing, so it does not stand and the
        // recording keeps its bare heading.
        controller.SwapTiles(new(board.Tiles[0, 0]!, board.Tiles[0, 1]!));
        Assert.Equal("Level: Test\nSeed: 1\nResult: InProgress\n", recording.ToString()); // the seed is TestBoard's

        controller.SwapTiles(new(board.Tiles[1, 0]!, board.Tiles[1, 1]!));
        for (int i = 0; i < 5; i++) controller.UpdateBoard();
        string[] lines = recording.ToString(false).Split('\n');
        Assert.EndsWith("/ - (1,0)-(1,1)", lines[0]);
        Assert.Equal(3, lines.Length); // the move, the match, the free board
    }
}
