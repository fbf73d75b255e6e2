namespace Lumavale.Match3;

public class PieceMakerTests : KindTest
{
    public PieceMakerTests()
    {
        Legend['P'] = Placement.Parse("kinds/mixing-pot/pink");
        Legend['B'] = Placement.Parse("kinds/picnic-basket/basket");
        Legend['C'] = Placement.Parse("kinds/cake/cake");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
    }

    /// <summary>The board after three hits at its left end. Each counts once, however strong it is.</summary>
    [Theory]
    [InlineData("P r x g x b", 9, "P p x p x p")]
    [InlineData("P p x g Lb x b", 3, "P p x p Lb x p")]
    [InlineData("P . x g x p", 2, "P . x p x p")]
    [InlineData("P . x g", 2, "P p x p")]
    [InlineData("P r x p", 1, "P r x p")]
    [InlineData("B r g b", 9, "B C C C")]
    [InlineData("B C g", 1, "B C g")]
    public void The_third_hit_makes_what_the_goal_still_lacks(string before, int wanted, string after)
    {
        var board = CreateWithGoals(before, wanted);
        board.Damage((0, 0), 3);
        board.Damage((0, 0), 3);
        Settle(board, before);
        board.Damage((0, 0), 3);
        Settle(board, after);
        Assert.Equal(0, ((MixingPot_Tile)board.Tiles[0, 0]!).MixCount);
    }

    /// <summary>The last two of twelve columns are out of play.</summary>
    [Theory]
    [InlineData("P g x x x x x x x x x p", "P p x x x x x x x x x p")]
    [InlineData("B g x x x x x x x x x C", "B C x x x x x x x x x C")]
    public void Pieces_out_of_play_are_no_supply(string before, string after)
    {
        var board = CreateWithGoals(before, wanted: 1);
        for (int hit = 0; hit < 3; hit++) board.Damage((0, 0), 1);
        Settle(board, after);
    }

    [Theory]
    [InlineData("P", 4)]
    [InlineData("B", 5 + 4)] // each cake also takes a hit
    public void The_distance_to_the_goal_is_the_hits_still_needed(string maker, int distance)
    {
        var board = CreateWithGoals($"r r g r\n{maker} x x x", 5);
        Swap(board, (2, 0), (3, 0), $". . . g\n{maker} x x x");
        board.Damage((0, 1), 1);
        Assert.Equal(distance, Legend[maker[0]].Factory.Archetype.GetGoalDistanceGlobal(board, null, true));
    }

    [Fact]
    public void A_pot_that_cannot_make_its_pieces_holds_nothing()
    {
        Legend['P'] = Make(new MixingPot_TileFactory { TileArchetype = new MixingPot_TileArchetype { CanFall = false }, SpawnColour = TileColour.Pink });
        var board = CreateWithGoals("P r .", 2);
        for (int hit = 0; hit < 3; hit++) board.Damage((0, 0), 1);
        Settle(board, "P r .");
        Assert.All(TakeErrors(), error => Assert.Contains("No StandardColour_TileFactory set on MixingPot_TileArchetype for colour: Pink", error));
        Assert.Equal((false, 2), (board.Tiles[1, 0]!.Frozen, MixingPot_TileArchetype.HeartSpawnsRemaining(board, TileColour.Pink)));
    }

    BoardState CreateWithGoals(string picture, int wanted)
    {
        Goals =
        [
            new CollectColourTiles_Goal { Targets = [new(TileColour.Pink, wanted)] },
            new CollectTiles_Goal { Targets = [new((BaseTileArchetype)Legend['C'].Factory.Archetype, wanted)] },
        ];
        return Create(picture);
    }
}
