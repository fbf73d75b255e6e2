namespace Lumavale.Match3;

public class BirdhouseTests : KindTest
{
    public BirdhouseTests()
    {
        Legend['H'] = Placement.Parse("kinds/birdhouse/house");
        Legend['D'] = Placement.Parse("kinds/dove/dove");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
    }

    [Fact]
    public void A_match_along_its_side_is_one_hit()
    {
        var board = Create("r r g r\n+ + x x\nH5 + x x");
        Swap(board, (2, 0), (3, 0), ". . . g\n+ + x x\nH4 + x x");
        var house = board.Tiles[0, 2]!;
        // Three doves have two rows to fall, and each of the four hits left counts 2.
        Assert.Equal(3 * 2 + 2 * 4, house.TileArchetype.GetGoalDistance(house, board, requiredCount: 1));
    }

    [Fact]
    public void The_doves_take_the_highest_pieces_that_are_free_and_have_a_cell_below()
    {
        var board = Create("""
            #  #  g  Lr  y  #  #
            #  #  #  b   g  r  #
            +  +  #  x   x  y  #
            H1 +  #  x   x  x  b
            """);
        board.Damage((0, 3), 1);
        board.Damage((0, 3), 1); // lets out no further doves
        Assert.Equal(3, board.AllTiles.Count(tile => tile.TileArchetype.HasTag(TileTag.GravityCollectable)));
        string[][] rows = [.. Write(board).Split('\n').Select(row => row.Split(' '))];
        Assert.Equal("g D y b", $"{rows[0][2]} {rows[0][4]} {rows[2][5]} {rows[3][6]}");
        Assert.IsType<StandardColour_Tile>(board.Tiles[3, 0]);
    }

    [Fact]
    public void Where_nobody_watches_doves_without_a_piece_are_given_up()
    {
        var board = Create("+ + x\nH1 + r");
        board.Damage((1, 0), 1);
        Settle(board, ". . x\n. . r");
    }
}
