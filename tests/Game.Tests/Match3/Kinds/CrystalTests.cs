/*
 * Checks what hurts a crystal bar that lies right or left of its anchor: matches and damage from
 * beside it leave it whole, a blast shortens it, and a direct hit finishes it.
 */
namespace Lumavale.Match3;

public class CrystalTests : KindTest
{
    public CrystalTests()
    {
        TestBoard.Settings.SetAsInstance();
        Legend['R'] = Placement.Parse("kinds/crystal/bar Right/2");
        Legend['L'] = Placement.Parse("kinds/crystal/bar Left/2");
    }

    [Fact]
    public void Matches_and_disco_balls_beside_it_do_nothing()
    {
        var board = Create("r r g r\nR + + x");
        board.Tiles[0, 1]!.DamageAdjacent(1, board, TestBoard.CreateTile('*', default, board), board.Tiles[0, 0]!);
        Swap(board, (2, 0), (3, 0), ". . . g\nR + + x");
    }

    [Theory]
    [InlineData("R + +", "R + .", 0)]
    [InlineData("+ + L", ". + L", 2)]
    public void A_blast_takes_the_far_end_and_the_last_one_the_rock(string before, string after, int rock)
    {
        var board = Create(". @ .\n" + before);
        new BoardController(new() { TurnCount = 9 }, board, []).TapTile(board.Tiles[1, 0]!);
        Settle(board, ". . .\n" + after);
        // The bar of three is down to two here. For R the end at (2, 1) went with the blast, and
        // this hit on the anchor at (0, 1) clears both that remain.
        board.Damage((rock, 1), 4);
        Settle(board, ". . .\n. . .");
    }
}
