/*
 * Pins the geometry on which the board's rules rest: lines, the places of larger tiles, walls, the
 * section in play and the stream of random numbers. Y grows downwards here, so "above" means a
 * smaller Y.
 */
namespace Lumavale.Match3;

public class GeometryTests
{
    /// <summary>
    /// Both ends belong to the line, and the shorter axis is rounded. Towards (3, 1) Y runs 0,
    /// 0.33, 0.67, 1 and gives 0, 0, 1, 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "(0, 0)")]
    [InlineData(3, 1, "(0, 0)(1, 0)(2, 1)(3, 1)")]
    [InlineData(2, 2, "(0, 0)(1, 1)(2, 2)")]
    [InlineData(-1, -3, "(0, 0)(0, -1)(-1, -2)(-1, -3)")]
    public void A_line_steps_once_along_its_longer_axis(int x, int y, string points) =>
        Assert.Equal(points, string.Concat(PositionUtilities.GetPointsOnLine(default, (x, y))));

    [Fact]
    public void A_larger_tile_covers_what_lies_right_and_above_or_the_inverse()
    {
        var board = TestBoard.Create("....", "....", "....", "....", "....");
        var tile = new Tile(TestBoard.ColourKind, (1, 3), 1, new(2, 2));
        board.PlaceTile(tile);
        Assert.Equal(["....", "....", ".??.", ".??.", "...."], TestBoard.Rows(board));
        // Covered follows the flag at once, without placing the tile again. The tile now reaches
        // left and down from (1, 3).
        tile.InverseSpawnDirection = true;
        Assert.Equal(["(1, 3)", "(1, 4)", "(0, 3)", "(0, 4)"], Positions(tile));

        static List<string> Positions(Tile tile)
        {
            var positions = new List<string>();
            foreach (var position in tile.Covered) positions.Add(position.ToString());
            return positions;
        }
    }

    [Fact]
    public void A_wall_stands_between_two_neighbours_seen_from_both()
    {
        var under = new Grid<bool>(3, 3);
        var right = new Grid<bool>(3, 3);
        // The first wall lies below (1, 0) and the second to the right of (0, 1), so both touch
        // (1, 1).
        under[1, 0] = right[0, 1] = true;
        var board = new BoardState(new() { Cells = new(3, 3, 1), Tiles = new(3, 3), HorizontalWalls = under, VerticalWalls = right });
        var walls =
            from slot in Enumerable.Range(0, 9)
            let position = board.Tiles.PositionOf(slot)
            from direction in DirectionUtils.Directions.ToArray()
            where board.Positioning.IsWallAtDirection(position, direction)
            select $"{position} {direction}";
        // Slots run down one column after another, which puts (0, 1) before (1, 0).
        Assert.Equal(["(0, 1) Right", "(1, 0) Down", "(1, 1) Up", "(1, 1) Left"], walls);
        Assert.True(board.Positioning.IsWallBetweenPositions((1, 1), (0, 1)));
    }

    [Fact]
    public void The_first_column_is_out_of_play_only_where_the_view_has_no_room_for_a_border()
    {
        // The view is nine cells wide.
        Assert.True(TestBoard.Create(".......").Positioning.IsInsideActiveSection((0, 0), includeBorder: false));
        Assert.False(TestBoard.Create("........").Positioning.IsInsideActiveSection((0, 0), includeBorder: false));
    }

    [Fact]
    public void A_copied_stream_goes_on_with_the_same_numbers_and_no_seed_gets_stuck()
    {
        var stream = RandomStream.FromSeed(1);
        // This is a 32-bit xorshift: 1 becomes 8193 after the shift by 13, and 8193 ^ 262176 =
        // 270369 after the shift by 5. Such a stream would stay at 0 for ever, so seed 0 must give
        // another state.
        Assert.Equal(270369u, stream.NextUInt());
        var copy = stream.Clone();
        Assert.Equal(stream.NextFloat(), copy.NextFloat());
        Assert.NotEqual(0u, RandomStream.FromSeed(0).State);
    }
}
