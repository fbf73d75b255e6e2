namespace Lumavale.Match3;

public class BoxTests : KindTest
{
    public BoxTests()
    {
        Legend['B'] = Placement.Parse("kinds/box/box-1");
        Legend['C'] = Placement.Parse("kinds/chain/chain");
        Legend['G'] = Placement.Parse("kinds/gemstone/layers-1");
        Legend['M'] = Placement.Parse("kinds/medallion/layers-1");
        Legend['K'] = Make(new Standard_TileFactory { TileArchetype = new Box_AddCash_TileArchetype { CashToAdd = 5, SwapType = TileSwapType.Fixed, CanFall = false } });
        Legend['N'] = Placement.Parse("kinds/statue/layers-1");
        Legend['A'] = Placement.Parse("kinds/small-statue/layers-1");
        Legend['D'] = Placement.Parse("kinds/plates/layers-1");
        Legend['E'] = Placement.Parse("kinds/ring-box/layers-1");
        Legend['F'] = Placement.Parse("kinds/metal-box/layers-1");
        Legend['Q'] = Placement.Parse("kinds/cash-box/layers-1");
    }

    [Theory]
    [InlineData("B3", "B2", "B")]
    [InlineData("D4", "D3", "D2")]
    [InlineData("E3", "E2", "E")]
    [InlineData("F2", "F", ".")]
    [InlineData("Q3", "Q2", "Q")]
    [InlineData("C", ".", ".")]
    [InlineData("G2", "G2", "G")] // a gem in rock, which only a blast breaks
    [InlineData("G", ".", ".")] // the bare gem
    [InlineData("M3", "M3", "M2")] // no match hurts a medallion or a statue
    [InlineData("N2", "N2", "N")]
    [InlineData("A2", "A2", "A")]
    public void What_a_match_beside_it_and_then_a_blast_leave(string before, string afterMatch, string afterBlast)
    {
        var board = Create($"r r g r\n{before} y b y");
        Swap(board, (2, 0), (3, 0), $". . . g\n{afterMatch} y b y");
        board.Damage((0, 1), 1);
        Settle(board, $". . . g\n{afterBlast} y b y");
    }

    [Fact]
    public void A_match_along_two_sides_takes_one_layer_and_two_matches_take_two()
    {
        Swap(Create("""
            r  g  r  r
            y  r  B3 y
            b  r  y  b
            """), (0, 0), (1, 0), """
            .  .  .  .
            y  g  B2 y
            b  @  y  b
            """);
        Swap(Create("""
            r  g  r  r
            g  B3 y  b
            g  y  b  y
            """), (0, 0), (1, 0), """
            .  .  .  .
            .  B  y  b
            .  y  b  y
            """);
    }

    [Fact]
    public void Chains_that_touch_break_together()
    {
        var board = Create("""
            C  b  C
            C  C  b
            y  C  C
            """);
        board.Damage((2, 2), 1);
        Settle(board, """
            .  .  C
            .  .  .
            y  b  b
            """);
    }

    [Fact]
    public void A_coloured_box_opens_for_its_colour_only()
    {
        Legend['R'] = Placement.Parse("kinds/coloured-box/box Red/3");
        Legend['U'] = Placement.Parse("kinds/coloured-box/box Blue/3");
        var board = Create("r r g r\nR U b y");
        var red = board.Tiles[0, 1]!;
        var blue = board.Tiles[1, 1]!;
        Swap(board, (2, 0), (3, 0), ". . . g\nR U b y");
        Assert.Equal((2, 3), (red.Health, blue.Health));

        // As if a disco ball hit a blue piece beside each of them.
        foreach (var box in new[] { red, blue }) box.DamageAdjacent(1, board, TestBoard.CreateTile('*', default, board), board.Tiles[2, 1]!);
        Assert.Equal((2, 2), (red.Health, blue.Health));
    }

    [Fact]
    public void A_box_with_coins_pays_once()
    {
        var board = Create("K r");
        var copy = board.Clone();
        copy.Damage((0, 0), 1);
        copy.Damage((0, 0), 1);
        Assert.Equal((5, 0), (copy.ExtraCash, board.ExtraCash));
    }
}
