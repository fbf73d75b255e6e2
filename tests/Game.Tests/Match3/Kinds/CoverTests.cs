namespace Lumavale.Match3;

/// <summary>Fog and curtains.</summary>
public class CoverTests : KindTest
{
    public CoverTests()
    {
        Legend['F'] = Placement.Parse("kinds/fog/cover"); // cleared fog keeps its letter, because it can come back
        Legend['P'] = Placement.Parse("kinds/petals/layers-1");
        Legend['C'] = Placement.Parse("kinds/curtain/curtain Red/5/2/1"); // 5 red pieces open it; it is 2 wide and 1 high
        Legend['D'] = Placement.Parse("kinds/curtain/curtain Red/2/1/1");
        Legend['J'] = Placement.Parse("kinds/honeycomb/right");
        Legend['H'] = Placement.Parse("kinds/honeycomb/honey");
        Legend['O'] = Placement.Parse("kinds/curtain/curtain Orange/3/1/1");
    }

    [Theory]
    [InlineData(false, 3)] // the match that clears it is the first of four moves
    [InlineData(true, 4)]
    public void Fog_clears_beside_a_match_and_comes_back_when_it_is_left_alone(bool isHitInBetween, int movesUntilBack)
    {
        var board = Create("r r g r\ny Fb y b");
        var fog = (BrainFog_Cell)board.Cells[1, 1, 1]!;
        Swap(board, (2, 0), (3, 0), ". . . g\ny Fb y b");
        Assert.True(!fog.FogActive && board.Tiles[1, 1] is { CanMatch: true, CanSwap: true });
        if (isHitInBetween) board.DamageOnlyCells((1, 1), 1);

        int moves = 0;
        for (; !fog.FogActive && moves < 9; moves++) PassMove(board);
        Assert.Equal(movesUntilBack, moves);
        Assert.True(board.Tiles[1, 1] is { CanMatch: false, Frozen: true });
    }

    [Fact]
    public void A_hit_clears_fog_and_spares_what_is_in_it_on_this_board_only()
    {
        var board = Create("PFb");
        var copy = board.Clone();
        copy.Damage((0, 0), 1);
        Settle(copy, "PFb");
        copy.Damage((0, 0), 1);
        Settle(copy, "F");
        Assert.True(board.Tiles[0, 0]!.Invincible);
    }

    [Fact]
    public void A_curtain_holds_off_every_hit_and_opens_for_its_colour()
    {
        var board = Create("r r g r b r r\nCb y g b y g y");
        board.Damage((1, 1), 5, forceHitTile: true);
        Swap(board, (2, 0), (3, 0), ". . . g b r r\nCb Cy g b y g y");
        Assert.Equal(2, board.Cells[0, 1, 1]!.Health);
        Assert.True(board.Tiles[1, 1] is { CanSwap: false, CanMatch: false });

        board.Damage((6, 0), 1);
        board.Damage((5, 0), 1);
        Settle(board, ". . . g b . .\nb y g b y g y");
        Assert.All(board.AllTiles, tile => Assert.True(tile is { CanSwap: true, CanMatch: true, Invincible: false }));
    }

    [Fact]
    public void A_curtain_lets_go_of_honey_that_its_comb_draws_out()
    {
        var board = Create("J . D.");
        Settle(board, "J H DH");
        board.Damage((0, 0), 1);
        Settle(board, "J H D");
        board.Damage((1, 0), 1);
        Settle(board, ". . D");
    }

    [Fact]
    public void Only_the_strongest_curtain_of_each_colour_counts()
    {
        var board = Create("Cr g Dr Ob r");
        var curtain = board.Cells[0, 0, 1]!;
        Assert.Equal(5 + 3, curtain.CellArchetype.GetGoalDistanceGlobal(board, null, false));
        List<GoalDestroyInfo> wanted = [];
        curtain.CellArchetype.GetGoalDestroyPositions(curtain, board, wanted);
        Assert.Equal([new((4, 0), 0)], wanted);
    }
}
