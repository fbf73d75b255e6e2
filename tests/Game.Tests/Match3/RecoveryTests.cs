/*
 * Calls the recovery service directly on one-row boards and checks where it puts a power-up, or
 * which error it logs when there is no place for one.
 */
using Lumavale.Tests;

namespace Lumavale.Match3;

public class RecoveryTests : GameTest
{
    [Theory]
    [InlineData("xb#rx", "xb#@x")]  // blue is what the goal wants
    [InlineData("xb#.x", "xb#@x")]
    [InlineData("xb#x", "x@#x")]    // nothing else is left
    public void A_power_up_replaces_a_piece_that_the_goal_wants_only_if_there_is_no_other_place(string before, string after)
    {
        var board = TestBoard.Create(before);
        var goal = new CollectColourTiles_Goal { Targets = [new(TileColour.Blue, 9)] };
        goal.OnLevelStart(board);
        Match3InvalidStateRecoveryService.Recover(new(new(), board, [goal]), [new Bomb_Factory { TileArchetype = TestBoard.PowerUpKind, BombType = BombType.Large }]);
        board.TickUntilRest(false);
        // The count of 1 shows that the recovery was recorded once, and the last value that the
        // bomb really brings a move back to the board.
        Assert.Equal((after, 1, true), (TestBoard.Rows(board)[0], board.Moves.NoMovesRecoveryCount, board.Moves.IsMovePossible()));
    }

    [Fact]
    public void A_board_of_blockers_is_given_up()
    {
        Match3InvalidStateRecoveryService.Recover(new(new(), TestBoard.Create("xx"), []), [new Bomb_Factory()]);
        Assert.Contains("Failed to find non-goal spawn position", Assert.Single(TakeErrors()));
    }
}
