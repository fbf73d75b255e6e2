/*
 * Checks kinds that depend on gravity: doves, which travel down and leave the board, and a switch
 * that turns gravity to the left. For doves the tests also ask the archetype how far the way is
 * and which positions block it, through FindInTheWay. Goals have to be set before Create, which
 * hands them to the board.
 */
namespace Lumavale.Match3;

public class GravityKindTests : KindTest
{
    public GravityKindTests()
    {
        Legend['D'] = Placement.Parse("kinds/dove/dove");
        Legend['C'] = Placement.Parse("kinds/dove/complex");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['S'] = Placement.Parse("kinds/gravity-swap/left");
    }

    [Fact]
    public void A_dove_takes_no_hits_and_leaves_at_the_bottom_unless_it_is_held()
    {
        // The match empties the columns under the first dove, so it drops to (0, 1) and leaves.
        // The other stands at the bottom from the start and stays because of its lock.
        var board = Create("D x x x x\nr r g r LD");
        board.Damage((0, 0), 1);
        Swap(board, (2, 1), (3, 1), ". x x x x\n. . . g LD");
    }

    [Theory]
    [InlineData("D\nr\ng\nb", 3, "(0, 1) (0, 2) (0, 3)")]
    [InlineData("LD\nD\ng", 2, "(0, 0) (0, 2)")] // its own lock is in the way, another dove is not
    [InlineData("LD #\n# g\n# b", 0, "(0, 0) (1, 1) (1, 2)")] // the floor ends here; the search goes on in the column that begins beside it
    [InlineData("C r\ng b\nb g", 1, "(0, 1) (0, 2)")] // this kind measures the shortest way off the floor, in any direction
    public void It_knows_how_far_it_has_to_go_and_what_is_in_its_way(string picture, int distance, string inTheWay)
    {
        var board = Create(picture);
        Assert.Equal((distance, inTheWay), (board.Tiles[0, 0]!.TileArchetype.GetGoalDistance(board.Tiles[0, 0]!, board, 1), FindInTheWay(board)));
    }

    [Fact]
    public void A_way_that_runs_in_a_circle_is_walked_once()
    {
        var board = Create("D\nr\ng");
        // The bottom cell now sends pieces back up to (0, 1), which the search has already
        // visited. It has to stop there and list each position once.
        board.Cells[0, 2, 0]!.SetGravity(Direction.Up, board);
        Assert.Equal("(0, 1) (0, 2)", FindInTheWay(board));
    }

    [Fact]
    public void A_switch_turns_gravity_by_a_match_and_by_a_hit_and_stays()
    {
        // Once the reds are gone, g and b slide from columns 3 and 4 to 0 and 1, which shows that
        // gravity now points left.
        Swap(Create("r r g r b\nS x x x x"), (2, 0), (3, 0), "g b . . .\nS x x x x");

        var board = Create(". . r\nS x x");
        board.Damage((0, 1), 3);
        Settle(board, "r . .\nS x x");
    }

    [Fact]
    public void A_flyer_leaves_the_switch_to_the_player()
    {
        Goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 9)] }];
        var board = Create("S b . ~ . r");
        // The red piece at (5, 0) is what the goal asks for, so the flyer takes that one and the
        // switch stands untouched.
        board.Damage((3, 0), 1);
        Settle(board, "S b . . . .");
    }

    static string FindInTheWay(BoardState board)
    {
        var positions = new List<GoalDestroyInfo>();
        board.Tiles[0, 0]!.TileArchetype.GetGoalDestroyPositions(board.Tiles[0, 0]!, board, positions);
        return string.Join(' ', positions.Select(entry => entry.Position));
    }
}
