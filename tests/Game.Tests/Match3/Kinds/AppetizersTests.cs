namespace Lumavale.Match3;

public class AppetizersTests : KindTest
{
    readonly Appetizers_TileArchetype kind;

    public AppetizersTests()
    {
        Legend['T'] = Placement.Parse("kinds/appetizers/tray");
        kind = (Appetizers_TileArchetype)Legend['T'].Factory.Archetype;
        Goals = [new CollectTiles_Goal { Targets = [new(kind, 20)] }];
    }

    [Fact]
    public void Each_matched_piece_that_touches_it_is_a_hit_and_the_first_takes_the_lid()
    {
        var board = Create("r r g r\n+ + x x\nT + x x");
        var tray = board.Tiles[0, 2]!;
        Assert.Equal(9, kind.GetGoalDistance(tray, board, 8));
        Swap(board, (2, 0), (3, 0), ". . . g\n+ + x x\nT + x x");
        Assert.Equal((7, 1), (kind.GetGoalDistance(tray, board, 8), Goals[0].GetTarget(tray)!.CurrentCount));
    }

    [Fact]
    public void A_blast_lifts_the_lid_once_and_then_takes_an_item_for_each_position()
    {
        var board = Create("+ + .\nT + .");
        var tray = (Appetizers_Tile)board.Tiles[0, 1]!;
        foreach (int left in new[] { 8, 4, 0 })
        {
            BombDamage.DamageRadiusTiles((2, 1), 5, board, null, 0);
            Assert.Equal(left, tray.CollectablesRemaining);
        }
        Settle(board, ". . .\n. . .");
        Assert.Equal(8, Goals[0].GetTarget(tray)!.CurrentCount);
    }

    [Fact]
    public void Emptying_it_at_once_counts_all_items()
    {
        var board = Create("+ +\nT +");
        var tray = (Appetizers_Tile)board.Tiles[0, 1]!;
        kind.DestroyEntireTray(tray, board);
        Settle(board, ". .\n. .");
        Assert.Equal(8, Goals[0].GetTarget(tray)!.CurrentCount);
    }
}
