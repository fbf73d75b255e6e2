/*
 * Checks when electric walls fall: a hit or a match beside a wall charges it, and those in play go
 * together once the last is charged. W is a wall that begins uncharged, L one that begins charged.
 */
namespace Lumavale.Match3;

public class ElectricWallTests : KindTest
{
    public ElectricWallTests()
    {
        Legend['W'] = Placement.Parse("kinds/electric-wall/wall False");
        Legend['L'] = Placement.Parse("kinds/electric-wall/wall True");
    }

    [Fact]
    public void Matches_and_hits_charge_walls_and_all_fall_with_the_last()
    {
        var board = Create("r r g r x x\nW x x L x W");
        Swap(board, (2, 0), (3, 0), ". . . g x x\nW x x L x W");
        // Pictures write a wall by its parameters, so a charge doesn't show in them. The copy
        // proves that the match charged (0, 1): a single hit on (5, 1) brings down all three
        // walls.
        var copy = board.Clone();
        copy.Damage((5, 1), 3);
        Settle(board, ". . . g x x\nW x x L x W");
        Settle(copy, ". . . . x x\n. x x g x .");
    }

    /// <summary>The last two of twelve columns are out of play.</summary>
    [Fact]
    public void Walls_out_of_play_hold_up_none()
    {
        var board = Create("W x x x x x x x x x x W");
        board.Damage((0, 0), 1);
        Settle(board, ". x x x x x x x x x x W");
    }

    [Fact]
    public void Walls_that_all_begin_charged_stay()
    {
        var board = Create("L L");
        board.Damage((0, 0), 3);
        Settle(board, "L L");
    }

    [Theory]
    [InlineData(0, " tRUE ", null)]
    [InlineData(0, "yes", "Could not parse 'yes' to type System.Boolean for tile archetype 'TileArchetype_ElectricWall' parameter 0")]
    [InlineData(1, "True", "Parameter index was out of bounds")]
    public void A_wrong_parameter_is_named(int index, string text, string? fault)
    {
        // Assert.True runs inside the recorded call, so a null error means that the text was
        // parsed and gave true.
        var error = Record.Exception(() => Assert.True(Legend['W'].Factory.Archetype.GetParameter<bool>(index, text)));
        if (fault == null) Assert.Null(error);
        else Assert.StartsWith(fault, error.Message);
    }
}
