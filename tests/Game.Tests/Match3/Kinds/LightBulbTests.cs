namespace Lumavale.Match3;

public class LightBulbTests : KindTest
{
    public LightBulbTests()
    {
        Legend['R'] = Placement.Parse("kinds/light-bulbs/bulbs Red/Green/none/Blue"); // "none" ends the colours
        Legend['B'] = Placement.Parse("kinds/light-bulbs/bulbs Blue/none/none/none");
    }

    [Fact]
    public void A_match_takes_only_a_bulb_of_its_colour_and_each_move_brings_the_next_colour()
    {
        var board = Create("r r g r\nR B x x");
        var red = (LightBulb_Tile)board.Tiles[0, 1]!;
        var blue = (LightBulb_Tile)board.Tiles[1, 1]!;
        Swap(board, (2, 0), (3, 0), ". . . g\nR B x x");
        Assert.Equal((2, TileColour.Green, 3, TileColour.Blue), (red.Health, red.Colour, blue.Health, blue.Colour));
        board.QueueOnTurnImmediateCallbacks = true;
        board.Tick();
        Assert.Equal(TileColour.Red, red.Colour);
    }

    [Fact]
    public void It_keeps_its_colour_while_a_disco_ball_takes_pieces()
    {
        var board = Create("r R g");
        var bulbs = (LightBulb_Tile)board.Tiles[1, 0]!;
        board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, 1);
        board.QueueOnTurnImmediateCallbacks = true;
        board.Tick();
        foreach (int x in new[] { 0, 2, 2 }) bulbs.DamageAdjacent(2, board, TestBoard.CreateTile('*', default, board), board.Tiles[x, 0]!);
        Assert.Equal((2, TileColour.Red), (bulbs.Health, bulbs.Colour));
        board.AddCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag, -1);
        board.Tick();
        Assert.Equal(TileColour.Green, bulbs.Colour);
    }

    [Theory]
    [InlineData("none/Red/none/none")]
    [InlineData("Mauve/none/none/none")]
    public void Bulbs_without_a_colour_are_refused(string colours)
    {
        Legend['R'] = Legend['R'] with { Parameters = colours };
        Assert.ThrowsAny<ArgumentException>(() => Create("R"));
    }
}
