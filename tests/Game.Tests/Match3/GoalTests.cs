/*
 * Checks how goals count pieces, where they want them, how far off they are, and how they are
 * compared with what a level supplies. A goal needs OnLevelStart before its targets or positions
 * can be read, and its counts grow through the controller that is given the goal. Targets holds
 * what was authored, while GetTargets returns the running counts without those that ask for 0. The
 * two kinds box and jelly differ in when they count: box when it goes, jelly at each hit.
 */
namespace Lumavale.Match3;

public class GoalTests
{
    static readonly Blocker_TileArchetype box = new() { Name = "Box" }, jelly = new() { Name = "Jelly", CollectGoalWhenDamaged = true };

    sealed class Blocker_TileArchetype : TileArchetype<Tile>;

    [Fact]
    public void Colours_count_by_match_and_by_removal_but_once()
    {
        var board = TestBoard.Create("rrgr", "ggrb");
        var goal = new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 5), new(TileColour.Green, 0)] };
        goal.OnLevelStart(board);
        var controller = new BoardController(new(), board, [goal]);
        var red = goal.GetTargets().Single();

        // Held with NoGoal, this red is matched with the others but not counted. The swap lines up
        // four reds, so the count is 3 of 5 and 2 remain.
        board.Tiles[0, 0]!.Hold(this, TileHold.NoGoal);
        Assert.True(controller.SwapTiles(new(board.Tiles[2, 1]!, board.Tiles[2, 0]!)));
        board.TickUntilRest(false);
        Assert.Equal((3, 2, false), (red.CurrentCount, goal.GoalPiecesRemaining, goal.GoalCompete()));

        // A new red is put on the board and removed by damage instead of a match, which raises the
        // count from 3 to 4.
        board.PlaceTile(TestBoard.FactoryOf('r').CreateTile((0, 0), board));
        controller.DamagePosition((0, 0), false, out _);
        board.TickUntilRest(false);
        Assert.Equal(4, red.CurrentCount);
    }

    [Theory]
    [InlineData(1, 0, 1)] // a kind that counts when it goes
    [InlineData(2, 1, 2)] // a kind of which each hit counts, and nothing else
    public void A_kind_says_when_its_pieces_count(int health, int afterFirstHit, int afterLast)
    {
        // The health chooses the kind: 1 stands for box and 2 for jelly.
        var kind = health == 1 ? box : jelly;
        var goal = new CollectTiles_Goal { Targets = [new(kind, 2), new(box, 0)] };
        var board = TestBoard.Create("...");
        var tile = new Tile(kind, (0, 0), health, BoardSize.One);
        board.PlaceTile(tile);
        goal.OnLevelStart(board);
        var controller = new BoardController(new(), board, [goal]);

        controller.DamagePosition((0, 0), false, out _);
        // The box has been hit but is still on the board, so its count stays 0 until the ticks
        // below remove it. Jelly has its first count already, and its removal will add none.
        Assert.Equal(afterFirstHit, goal.GetTargets()[0].CurrentCount);
        controller.DamagePosition((0, 0), false, out _);
        board.TickUntilRest(false);
        Assert.Equal(afterLast, goal.GetTargets()[0].CurrentCount);
    }

    [Fact]
    public void A_goal_knows_where_it_is_wanted_and_how_far_it_is()
    {
        var board = TestBoard.Create("......", "......");
        foreach (var position in new BoardPosition[] { (0, 0), (0, 1), (1, 0), (2, 0), (2, 1) }) board.PlaceTile(new(box, position, 1, BoardSize.One));
        var goal = new CollectTiles_Goal { Targets = [new(box, 2), new(jelly, 6)] };
        Assert.Equal("Goal has not been initialised", Assert.Throws<InvalidOperationException>(() => Positions()).Message);
        Assert.Equal("OnLevelStart has not been called", Assert.Throws<InvalidOperationException>(() => goal.GetTargets()).Message);
        goal.OnLevelStart(board);

        // Just two boxes are required, yet all five places are offered, since any of them would
        // serve.
        Assert.Equal(5, Positions().Length);
        // Two in the first column are enough there; each later column still gives one.
        var distances = new Dictionary<BaseArchetype, int>();
        // The boxes give 2 + 1 + 1 = 4. No jelly is on the board, so it adds its full 6.
        Assert.Equal(4 + 6, goal.GoalDistance(board, distances, includeMultiplier: true));
        Assert.Equal((4, 6), (distances[box], distances[jelly]));

        var target = goal.GetTargets()[0];
        // Setting the count to the required 2 completes the target, and from here its boxes are
        // wanted only when completion is ignored.
        target.CurrentCount = 2;
        Assert.False(goal.TileRequired(board.Tiles[0, 0]!, ignoreCompleted: false));
        Assert.True(goal.TileRequired(board.Tiles[0, 0]!, ignoreCompleted: true));
        Assert.Empty(Positions());
        // This raises the requirement from 2 to 5 and opens the target again. Otherwise the checks
        // of the disabled goal below would pass merely because it was complete.
        target.AddToTargetCount(3, removeFromHiddenCount: false);
        var copy = goal.Clone();
        copy.InstantlyCompleteGoal();
        Assert.Equal((5, 2), (copy.GetTargets()[0].CurrentCount, target.CurrentCount));
        goal.Enabled = false;
        Assert.False(goal.GoalAtPosition(board, (0, 0)));
        Assert.Empty(Positions());

        GoalDestroyInfo[] Positions()
        {
            var positions = new List<GoalDestroyInfo>();
            goal.GetGoalPositions(board, positions);
            return [.. positions];
        }
    }

    /// <summary>
    /// Standard asks for equal counts, MoreThanNeeded accepts a surplus but not a shortage, and
    /// Infinite accepts both.
    /// </summary>
    [Theory]
    [InlineData(10, 12, ContributionType.MoreThanNeeded, 0)]
    [InlineData(12, 10, ContributionType.MoreThanNeeded, 2)]
    [InlineData(12, 10, ContributionType.Infinite, 0)]
    [InlineData(10, 12, ContributionType.Standard, 1)]
    public void Wanted_and_supplied_counts_are_compared(int wanted, int supplied, ContributionType type, int errors)
    {
        var goal = new CollectTiles_Goal { Targets = [new(box, wanted)] };
        var supply = new CollectTiles_Goal { Targets = [new(box, supplied)] };
        var found = new List<string>();
        var wrapper = new GoalValidationWrapper(supply) { ContributionTypes = { [supply.Targets[0].TargetIdentifier] = type } };
        // Fixing takes over the supplied number, so 12 wanted becomes 10, but the call still
        // returns false for the mismatch it found.
        Assert.Equal(errors == 0, goal.ValidateAgainst([goal], wrapper, strict: false, found, fixGoal: errors > 0));
        Assert.Equal(errors, found.Count);
        Assert.Equal(errors > 0 ? supplied : wanted, goal.Targets[0].RequiredCount);
    }

    [Fact]
    public void A_kind_that_must_be_asked_for_is_missed()
    {
        // A surplus box that nobody asks for is no error, but the vase is, because its kind sets
        // ValidateMissing. Of the two jelly targets the one for 0 is passed over, and the one for
        // 3 gives two messages.
        var supply = new GoalValidationWrapper(new CollectTiles_Goal { Targets = [new(box, 1), new(new Blocker_TileArchetype { Name = "Vase", ValidateMissing = true }, 2)] });
        var errors = new List<string>();
        Assert.False(new CollectTiles_Goal { Targets = [new(jelly, 0), new(jelly, 3)] }.ValidateAgainst([], supply, strict: false, errors, fixGoal: false));
        Assert.Equal(
            [
                "Required goal mismatch, goal is (Jelly: x3) but none were found on the map!",
                "Goal target is impossible! (Jelly: x3)",
                "Required goal mismatch, goal is missing: Vase: x2 (Tile or Cell archetype has 'AlwaysValidate' enabled!)",
            ], errors);
    }
}
