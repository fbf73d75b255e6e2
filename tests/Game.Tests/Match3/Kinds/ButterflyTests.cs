namespace Lumavale.Match3;

public class ButterflyTests : KindTest
{
    public ButterflyTests()
    {
        Legend['B'] = Placement.Parse("kinds/butterfly/climber");
        Legend['L'] = Placement.Parse("kinds/lock/lock-1");
        Legend['I'] = Placement.Parse("kinds/ivy/ivy-1");
    }

    [Theory]
    [InlineData("y B b", "B y b")]
    [InlineData("B y b", "B y b")]
    [InlineData("x B b", "x B b")]
    [InlineData("Ly B b", "Ly B b")]
    [InlineData("y B B b", "B B y b")]
    public void After_a_move_elsewhere_it_changes_places_with_a_free_piece_above(string before, string after)
    {
        Swap(Create(Beside(before, "r r g r")), (4, 0), (5, 0), Beside(after, ". . . g"));

        // The column, from the top down, and a row that has nothing to do with it.
        static string Beside(string column, string row) => string.Join('\n', column.Split(' ').Select((word, y) => $"{word} # {(y == 0 ? row : "# # # #")}"));
    }

    [Fact]
    public void It_climbs_into_ivy_and_the_piece_that_was_there_is_free()
    {
        var board = Create("I1y # r r g r\nB # # # # #\nb # # # # #");
        Swap(board, (4, 0), (5, 0), "IB # . . . g\ny # # # # #\nb # # # # #");
        Assert.True(board.Tiles[0, 1] is { CanSwap: true, CanMatch: true, Invincible: false });
    }

    [Fact]
    public void The_board_does_not_rest_before_the_ivy_has_let_go_when_the_climb_comes_last()
    {
        var board = Create("I1y\nB\nb");
        board.QueueOnTurnImmediateCallbacks = true;
        Settle(board, "IB\ny\nb");
        Assert.True(board.Tiles[0, 1] is { CanSwap: true, CanMatch: true, Invincible: false });
    }

    [Fact]
    public void One_that_the_player_has_moved_down_stays_there() =>
        Swap(Create("g # #\nB r r\nr # #\nb # #\ny # #"), (0, 1), (0, 2), ". # #\ng . .\nB # #\nb # #\ny # #");

    [Fact]
    public void It_falls_when_its_column_gives_way_and_is_collected_at_the_bottom() =>
        Swap(Create("y # # #\nB # # #\nr r g r"), (2, 2), (3, 2), ". # # #\n. # # #\ny . . g");
}
