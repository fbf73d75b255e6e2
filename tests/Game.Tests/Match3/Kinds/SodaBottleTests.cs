namespace Lumavale.Match3;

public class SodaBottleTests : KindTest
{
    const string Bottle = "kinds/soda-bottle/bottle ";

    /// <summary>A bottle is written as its colour, need and turn.</summary>
    [Theory]
    [InlineData("Red/5/1, Red/3/2", 4, "1, 3")]
    [InlineData("Red/5/1, Red/3/2", 7, "1")]
    [InlineData("Red/5/1, Red/3/2", 8, "")]
    [InlineData("Red/3/2, Red/5/1", 6, "2")]
    [InlineData("Red/4/1, Red/6/1, Red/2/2", 5, "1, 2")]
    [InlineData("Red/4/1, Red/6/1, Red/2/2", 7, "1")]
    [InlineData("Blue/5/1, Red/5/2", 3, "5, 2")]
    public void Bottles_of_a_colour_drink_one_after_the_other(string bottles, int reds, string lacking)
    {
        var board = Create(bottles.Split(", "));
        board.AddCounter(ColourCounters.Destroyed(TileColour.Red), reds);
        for (int i = 0; i < 5; i++) board.Tick();
        Assert.Equal(lacking, string.Join(", ", board.AllTiles.OfType<SodaBottle_Tile>().Distinct().Select(bottle => bottle.CollectablesRemaining)));
    }

    [Fact]
    public void The_distance_to_the_goal_counts_only_the_emptiest_bottle_of_each_colour()
    {
        var board = Create(["Red/3/1", "Red/5/2", "Green/2/1"]);
        Assert.Equal(7, Legend['A'].Factory.Archetype.GetGoalDistanceGlobal(board, null, true));
    }

    [Fact]
    public void A_full_bottle_fires_where_it_points_and_is_gone()
    {
        Legend['S'] = Placement.Parse(Bottle + "Right/Red/3/1");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['B'] = Placement.Parse("kinds/box/box-1");
        Swap(Create("""
            r  r  g   r  x  x
            x  S  +   y  B3 L2b
            """), (2, 0), (3, 0), """
            .  .  .   .  x  x
            x  .  .   g  .  .
            """);
    }

    [Fact]
    public void A_flyer_leaves_nothing_to_a_bottle_out_of_play()
    {
        Legend['S'] = Placement.Parse(Bottle + "Left/Red/3/1");
        Legend['O'] = Placement.Parse("kinds/turn-case/case True");
        // The bottle points at the case, but only the first ten columns are in play.
        var board = Create("""
            x  x  x  x  O  x  x  x  x  x  x  S  +
            ~  x  x  x  x  x  x  x  x  x  x  x  x
            """);
        board.Damage((0, 1), 1);
        Assert.True(board.TickUntilRest(false, 200));
        Assert.Null(board.Tiles[4, 0]);
    }

    [Fact]
    public void A_level_must_say_what_the_bottle_needs()
    {
        var factory = Placement.Parse(Bottle + "Up/Red/8/1").Factory;
        Assert.Null(factory.ValidatePossibleParameters());
        Assert.Null(factory.ValidateParameters("Up/Red/8/1", null));
        Assert.NotNull(factory.ValidateParameters("Up/Red", null));
    }

    /// <summary>Bottles that point up, side by side.</summary>
    BoardState Create(string[] bottles)
    {
        for (int i = 0; i < bottles.Length; i++) Legend[(char)('A' + i)] = Placement.Parse(Bottle + "Up/" + bottles[i]);
        string letters = string.Join(' ', Legend.Keys);
        return Create($"{new string('+', bottles.Length).Replace("+", "+ ")}\n{letters}");
    }
}
