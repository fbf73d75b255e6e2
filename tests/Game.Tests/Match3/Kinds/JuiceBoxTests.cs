/*
 * Checks that a juice box gives up one juice for a match of its colour or for a blast, and that it
 * goes with the fourth. A red match takes BottomLeft and leaves the second red, while a yellow
 * match finds nothing to take.
 */
namespace Lumavale.Match3;

public class JuiceBoxTests : KindTest
{
    public JuiceBoxTests()
    {
        Legend['J'] = Placement.Parse("kinds/juice-box/bar Blue/Red/Red/Green");
        Goals = [new CollectTiles_Goal { Targets = [new((BaseTileArchetype)Legend['J'].Factory.Archetype, 20)] }];
    }

    [Theory]
    [InlineData("r r p r", "BottomRight TopRight TopLeft")]
    [InlineData("y y p y", "BottomRight BottomLeft TopRight TopLeft")]
    public void A_match_takes_the_first_juice_of_its_colour(string row, string remaining)
    {
        var board = Create(row + "\n+ + x x\nJ + x x");
        Swap(board, (2, 0), (3, 0), ". . . p\n+ + x x\nJ + x x");
        Assert.Equal(remaining, string.Join(' ', ((JuiceBox_Tile)board.Tiles[0, 2]!).CurrentJuices.Select(juice => juice.JuicePosition)));
    }

    [Fact]
    public void Each_blast_takes_one_juice_and_all_four_count()
    {
        var board = Create("+ + .\nJ + .");
        _ = new BoardController(new(), board, Goals);
        for (int blast = 1; blast <= 4; blast++)
        {
            // The blast reaches the box of two by two at more than one position but may take just
            // one juice. After four blasts the goal of 20 has 16 left.
            BombDamage.DamageRadiusTiles((2, 1), 5, board, null, 0);
            Settle(board, blast < 4 ? "+ + .\nJ + ." : ". . .\n. . .");
            Assert.Equal(20 - blast, Goals[0].GoalPiecesRemaining);
        }
    }
}
