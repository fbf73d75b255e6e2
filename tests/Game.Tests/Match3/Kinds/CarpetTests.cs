namespace Lumavale.Match3;

/// <summary>Petals, ice on the floor and the lawn; what lays them, and what hides below.</summary>
public class CarpetTests : KindTest
{
    public CarpetTests()
    {
        Legend['P'] = Placement.Parse("kinds/petals/layers-1");
        Legend['K'] = Placement.Parse("kinds/ice-carpet/layers-1");
        Legend['S'] = Placement.Parse("kinds/petal-carpet/lawn");
        Legend['H'] = Placement.Parse("kinds/hidden-collectable/size-2x1");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['B'] = Placement.Parse("kinds/box/box-1");
    }

    [Theory]
    [InlineData("P2r Pr   Kg  r", "P . . g")]
    [InlineData("r   PL2r K2g r", ". PLr K g")]
    public void A_match_on_a_carpet_takes_a_layer_unless_a_lock_lies_on_it(string before, string after) => Swap(Create(before), (2, 0), (3, 0), after);

    [Theory]
    [InlineData("P2r", 1, "P")]
    [InlineData("PB2", 1, "PB")]
    [InlineData("KB", 1, "K")]
    [InlineData("PL2r", 1, "PLr")]
    [InlineData("PB3", 2, "B")] // the carpet is hit for 2 as well, and gets only one layer back
    [InlineData("Sr", 3, "S")] // nothing destroys the lawn
    public void A_hit_does_not_reach_a_carpet_under_an_obstacle_or_a_lock(string before, int damage, string after)
    {
        var board = Create(before);
        board.Damage((0, 0), damage);
        Settle(board, after);
    }

    [Fact]
    public void The_lawn_spreads_under_a_match_and_only_what_has_spread_counts()
    {
        var target = Want('S', 9, out var board, "Sr r g r");
        Swap(board, (2, 0), (3, 0), "S S S g");
        Assert.Equal((2, 7), (target.CurrentCount, Legend['S'].Factory.Archetype.GetGoalDistanceGlobal(board, null, true)));
    }

    [Fact]
    public void A_hidden_thing_is_found_with_the_last_petal_over_it()
    {
        var board = Create("H r");
        foreach (int x in new[] { 0, 1 }) board.PlaceCell(((CellFactory)Legend['P'].Factory).CreateCell(new(x, 0, 2)));
        var hidden = board.Cells[0, 0, 1]!;
        Assert.Equal(2, hidden.CellArchetype.GetGoalDistance(hidden, board));

        board.Damage((0, 0), 1);
        Settle(board, "H HPr");
        List<GoalDestroyInfo> left = [];
        hidden.CellArchetype.GetGoalDestroyPositions(hidden, board, left);
        Assert.Equal([new((1, 0), 0)], left);

        board.Damage((1, 0), 1);
        Assert.Equal(CellState.Destroyed, hidden.State);
    }

    GoalTarget Want(char kind, int count, out BoardState board, string picture)
    {
        Goals = [new CollectCells_Goal { Targets = [new((BaseCellArchetype)Legend[kind].Factory.Archetype, count)] }];
        board = Create(picture);
        return Goals[0].GetTargets().Single();
    }
}
