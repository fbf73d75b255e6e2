/*
 * Checks how a firework box of two by two loses its eight fireworks, to matches by colour and to
 * direct hits one at a time, and that the board is cleared when it is empty.
 */
namespace Lumavale.Match3;

public class FireworkBoxTests : KindTest
{
    public FireworkBoxTests()
    {
        Legend['F'] = Placement.Parse("kinds/firework-box/box");
        // The target of 20 is more than the 8 fireworks of a box, so the goal stays open
        // throughout.
        Goals = [new CollectTiles_Goal { Targets = [new((BaseTileArchetype)Legend['F'].Factory.Archetype, 20)] }];
    }

    [Theory]
    [InlineData("r r g r", "F7")]
    [InlineData("p p g p", "F8")]
    public void A_match_takes_one_firework_if_there_is_one_of_its_colour(string row, string box) =>
        Swap(Create(row + "\n+ + x x\nF + x x"), (2, 0), (3, 0), $". . . g\n+ + x x\n{box} + x x");

    [Fact]
    public void Hits_of_any_strength_take_one_each_evenly_and_the_last_clears_the_board()
    {
        var board = Create("+ + r g\nF + b y");
        var box = (FireworkBox_Tile)board.Tiles[0, 1]!;
        for (int hit = 0; hit < 5; hit++) board.Damage((1, 0), 3);
        // Five hits of strength 3 leave 8 - 5 = 3 fireworks, spread over the colours and not taken
        // from one after the other.
        Assert.Equal([0, 1, 1, 1], box.FireworksRemaining.Values);
        for (int hit = 0; hit < 4; hit++) board.Damage((1, 0), 3); // the fourth finds no firework left
        Settle(board, ". . . .\n. . . .");
        Assert.Equal(8, Goals[0].GetTarget(box)!.CurrentCount);
    }

    [Fact]
    public void A_box_emptied_by_a_match_goes_with_its_own_wave()
    {
        var board = Create("y y g y\n+ + b r\nF + r b");
        // Seven hits leave one firework. The yellow match must take it, as the board is expected
        // to be empty afterwards.
        for (int hit = 0; hit < 7; hit++) board.Damage((0, 2), 1);
        Swap(board, (2, 0), (3, 0), ". . . .\n. . . .\n. . . .");
    }
}
