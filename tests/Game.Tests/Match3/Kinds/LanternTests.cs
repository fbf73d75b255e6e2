namespace Lumavale.Match3;

public class LanternTests : KindTest
{
    [Fact]
    public void A_group_leaves_when_matches_and_hits_have_lit_all_of_it()
    {
        // The parameters are the group and whether the lantern is lit. A group that begins lit, like C, still waits for a hit.
        Legend['A'] = Placement.Parse("kinds/lantern/grouped 0/False");
        Legend['B'] = Placement.Parse("kinds/lantern/grouped 1/False");
        Legend['C'] = Placement.Parse("kinds/lantern/grouped 2/True");
        var board = Create("r r g r x x x\nA B x x A B C");
        Swap(board, (2, 0), (3, 0), ". . . g x x x\nA B x x A B C");
        board.Damage((4, 1), 3);
        Settle(board, ". . . . x x x\n. B x x g B C");
        board.Damage((6, 1), 1);
        Settle(board, ". . . . x x x\n. B x x g B .");
    }

    [Theory]
    [InlineData("kinds/lantern/grouped 0/")]
    [InlineData("kinds/electric-wall/wall ")]
    public void A_flyer_looks_for_one_that_is_still_dark(string placement)
    {
        Legend['L'] = Placement.Parse(placement + "True");
        Legend['D'] = Placement.Parse(placement + "False");
        var board = Create("L L L L D L . ~");
        board.Damage((7, 0), 1);
        Settle(board, ". . . . . . . .");
    }
}
