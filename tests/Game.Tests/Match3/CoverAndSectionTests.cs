/*
 * Plays kinds loaded by their paths on small boards drawn as text, and compares the settled board
 * with a second picture. Spaces part the positions, letters written together share one, and '+'
 * marks the further places of a larger piece whose letter stands at its lower left. The
 * constructor puts the covers into Legend, and a test adds its own letters before it draws a
 * board. Want sets the goals and has to come before Play, which hands them to a controller.
 */
namespace Lumavale.Match3;

/// <summary>What the board promises every kind: who is free, what is in play, and what counts. Of a board of twelve columns the last two are out of play.</summary>
public class CoverAndSectionTests : KindTest
{
    public CoverAndSectionTests()
    {
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['T'] = Placement.Parse("kinds/tape/tape-1");
        Legend['I'] = Placement.Parse("kinds/ice/ice-1");
        Legend['V'] = Placement.Parse("kinds/ivy/ivy-1");
        Legend['F'] = Placement.Parse("kinds/fog/cover");
        Legend['K'] = Placement.Parse("kinds/curtain/curtain Red/3/1/1");
        Legend['S'] = Placement.Parse("kinds/petal-carpet/lawn");
    }

    /// <summary>
    /// Damage reaches just the uncovered piece at (1, 0). The covered one goes with it by the rule
    /// of its kind, so the count is 2 while the cover stays.
    /// </summary>
    [Theory]
    [InlineData("kinds/chain/chain", "kinds/chain/chain")]
    [InlineData("kinds/electric-wall/wall True", "kinds/electric-wall/wall False")]
    [InlineData("kinds/lantern/grouped 0/True", "kinds/lantern/grouped 0/False")]
    public void What_its_own_rules_take_off_the_board_counts_whatever_lies_over_it(string covered, string hit)
    {
        Legend['C'] = Placement.Parse(covered);
        Legend['H'] = Placement.Parse(hit);
        foreach (char cover in "LTIVF")
        {
            var target = Want('H', 2);
            var board = Play($"{cover}C H");
            board.Damage((1, 0), 1);
            Settle(board, $"{cover} .");
            // The cover is compared too, so that a failure names the letter at which the loop
            // stopped.
            Assert.Equal((cover, 2), (cover, target().CurrentCount));
        }
    }

    [Fact]
    public void A_dove_that_lands_on_a_taped_place_counts()
    {
        Legend['D'] = Placement.Parse("kinds/dove/dove");
        var target = Want('D', 1);
        var board = Play("D\nx\nT.");
        // With x gone the dove drops to the bottom row and leaves the board there, though the tape
        // stays.
        board.Damage((0, 1), 1);
        Settle(board, ".\n.\nT");
        Assert.Equal(1, target().CurrentCount);
    }

    /// <summary>
    /// In the first case the free pieces are g, b and y, which cannot make three of a colour, and
    /// the failed shuffle leaves the picture as it was. In the second three reds are free. Their
    /// final order is left open, so there is no picture to compare.
    /// </summary>
    [Theory]
    [InlineData("Tr g  Tr b  Tr y", "Tr g  Tr b  Tr y", false)]
    [InlineData("Tg r  g  r  b  r", null, true)]
    public void A_shuffle_leaves_held_pieces_and_says_whether_it_has_helped(string before, string? after, bool helps)
    {
        var board = Create(before);
        Assert.Equal(helps, board.Moves.ShuffleUntilPossibleMove(recordAnalytics: true));
        Assert.True(board.TickUntilRest(false, 100));
        Assert.Equal(helps, board.Moves.IsMovePossible());
        if (after != null) Settle(board, after);
    }

    [Fact]
    public void A_power_up_that_helps_out_lands_where_it_can_be_used()
    {
        for (int attempt = 0; attempt < 20; attempt++)
        {
            var board = Create("Vr Lg Fb Ty V.\nx x x x x\nu x x x x");
            Match3InvalidStateRecoveryService.Recover(new(new(), board, []), [new Bomb_Factory { TileArchetype = TestBoard.PowerUpKind, BombType = BombType.Large }]);
            // The bomb may take the place of u and of no other piece: those in the top row are
            // covered, and x has to stay.
            Settle(board, "Vr Lg Fb Ty V\nx x x x x\n@ x x x x");
        }
    }

    [Fact]
    public void Ice_that_leaves_the_fog_can_be_cracked()
    {
        var board = Create("IFr g");
        // Fog belongs to the place and ice to the piece, so the swap takes the ice along to (1, 0)
        // and leaves the fog behind.
        board.Positioning.ForceSwapTiles(new(board.Tiles[0, 0]!, board.Tiles[1, 0]!), false);
        Settle(board, "Fg Ir");
        board.Damage((1, 0), 1);
        Settle(board, "Fg r");
    }

    /// <summary>The kind at the lower left takes other pieces' places.</summary>
    [Theory]
    [InlineData("kinds/mixing-pot/pink", "M W r", "M w p")]
    [InlineData("kinds/honeycomb/right", "M W r", ". w r")]
    [InlineData("kinds/birdhouse/house", "+ + # W r\nM1 + # x x", ". . # w D\n. . # x x")]
    public void A_wanted_wildcard_gives_way_to_nothing(string kind, string before, string after)
    {
        Legend['M'] = Placement.Parse(kind);
        Legend['W'] = Placement.Parse("kinds/wildcard/wildcard");
        Legend['D'] = Placement.Parse("kinds/dove/dove");
        Want('W', 1);
        // Want has replaced the whole list, so the colour goals are added after it. They make pink
        // and red wanted beside the wildcard.
        Goals = [.. Goals, new CollectColourTiles_Goal { Targets = [new(TileColour.Pink, 9), new(TileColour.Red, 9)] }];
        var board = Create(before);
        for (int hit = 0; hit < 3; hit++) board.Damage((0, board.Tiles.Height - 1), 1);
        Settle(board, after);
    }

    /// <summary>
    /// The swap lines up reds in columns 2 to 4. That opens the red curtain in column 0, while the
    /// fog over it and the g behind it stay.
    /// </summary>
    [Fact]
    public void A_curtain_opens_whatever_is_behind_it() => Swap(Create("FKg x r r g r"), (4, 0), (5, 0), "Fg x . . . g");

    [Fact]
    public void A_lawn_also_covers_places_of_fog()
    {
        var board = Create("Sr Fr r");
        board.Damage((1, 0), 1);
        // In column 1 the lawn lies together with the fog, which is not used up by it.
        Settle(board, "S FS S");
    }

    [Fact]
    public void A_lawn_that_spreads_as_the_level_begins_counts()
    {
        var target = Want('S', 9);
        Settle(Create("Sr r r"), "S S S");
        // The lawn that was there from the start does not count, just the two places it spreads
        // to.
        Assert.Equal(2, target().CurrentCount);
    }

    [Theory]
    [InlineData("kinds/lantern/grouped 0/False")]
    [InlineData("kinds/cookie-basket/basket")]
    public void What_goes_together_leaves_those_out_of_play(string kind)
    {
        Legend['A'] = Placement.Parse(kind);
        Want('A', 2);
        var board = Play("A x x x x x x x x A x A");
        // All three are hit, but columns 0 and 9 are in play and column 11 is not. The two in play
        // must go without waiting for the third, which stays.
        foreach (int x in new[] { 0, 9, 11 }) board.Damage((x, 0), 1);
        Settle(board, ". x x x x x x x x . x A");
    }

    [Fact]
    public void A_bottle_does_not_wait_for_one_out_of_play()
    {
        Legend['B'] = Placement.Parse("kinds/soda-bottle/bottle Up/Red/3/2");
        Legend['P'] = Placement.Parse("kinds/soda-bottle/bottle Up/Red/3/1");
        // The swap matches reds in columns 4 to 6. This completes bottle B in column 0, which
        // leaves although P in column 10 is still on the board.
        Swap(Create("+ x x x r r g r x x + x\nB x x x x x x x x x P x"), (6, 0), (7, 0), ". x x x . . . g x x + x\n. x x x x x x x x x P x");
    }

    [Fact]
    public void What_is_hidden_shows_though_petals_out_of_play_lie_on_it()
    {
        Legend['H'] = Placement.Parse("kinds/hidden-collectable/size-2x1");
        Legend['R'] = Placement.Parse("kinds/petals/layers-1");
        var board = Create("x x x x x x x x x RHx Rx x");
        // The hidden piece spans columns 9 and 10. Clearing the petals in column 9 is enough to
        // free it, since those in column 10 are out of play.
        board.DamageOnlyCells((9, 0), 1);
        Settle(board, "x x x x x x x x x x Rx x");
    }

    [Fact]
    public void A_cover_out_of_play_holds_nothing_in_play()
    {
        Legend['J'] = Placement.Parse("kinds/juice-box/bar Blue/Red/Red/Green");
        foreach (char cover in "LTIVFK")
        {
            // J covers columns 9 and 10, and its right half lies under the cover but out of play,
            // so J is free. The r in column 11 is wholly covered and is not.
            var board = Create($"x x x x x x x x x + {cover}+ x\nx x x x x x x x x J {cover}+ {cover}r");
            Assert.Equal((cover, true, false), (cover, board.Tiles[9, 1]!.IsFree, board.Tiles[11, 1]!.IsFree));
        }
    }

    [Fact]
    public void A_wildcard_looks_for_a_match_in_play()
    {
        Legend['W'] = Placement.Parse("kinds/wildcard/wildcard");
        // Moved down, the wildcard stands between two reds and two pinks. The pinks are in columns
        // 10 and 11, so it has to match the reds, and b falls back to the lower row.
        Swap(Create("x x x x x x x x x W x x\nx x x x x x x r r b p p"), (9, 0), (9, 1), "x x x x x x x x x . x x\nx x x x x x x . . b p p");
    }

    /// <summary>
    /// Makes one kind the sole goal, as a tile or a cell by its archetype. The target is looked up
    /// when the result is called, because a goal has no targets until the level has started.
    /// </summary>
    Func<GoalTarget> Want(char kind, int count)
    {
        var archetype = Legend[kind].Factory.Archetype;
        Goals = [archetype is BaseTileArchetype tile ? new CollectTiles_Goal { Targets = [new(tile, count)] } : new CollectCells_Goal { Targets = [new((BaseCellArchetype)archetype, count)] }];
        return () => Goals[0].GetTargets().Single();
    }

    /// <summary>Creates a board that tells the goals what happens on it.</summary>
    BoardState Play(string picture)
    {
        var board = Create(picture);
        // Nobody keeps the controller; it is created to connect the goals with the board.
        _ = new BoardController(new(), board, Goals);
        return board;
    }
}
