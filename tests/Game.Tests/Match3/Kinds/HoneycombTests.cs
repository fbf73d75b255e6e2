/*
 * Checks how honey spreads from a comb and how it is taken away again. The chain grows while
 * Create or Settle ticks the board, so the pictures after it show the comb with its honey. A match
 * or blast that touches several parts counts as one hit, which takes the honey at the end of the
 * chain.
 */
namespace Lumavale.Match3;

public class HoneycombTests : KindTest
{
    public HoneycombTests()
    {
        TestBoard.Settings.SetAsInstance();
        // The keys are the first letters U, L and R. Write takes the first legend entry that fits
        // a tile, and Up is added first, so combs of the other directions are written as U too.
        foreach (string way in new[] { "Up", "Left", "Right" }) Legend[way[0]] = Placement.Parse("kinds/honeycomb/" + way.ToLowerInvariant());
        Legend['H'] = Placement.Parse("kinds/honeycomb/honey");
    }

    // In the result, U stands for every comb, whatever its direction.
    [Theory]
    [InlineData("R . . x .", "U H H x .")]
    [InlineData("R r . # .", "U H H # .")] // a piece beside the comb gives way
    [InlineData("R R R . r", "U H H . r")]
    [InlineData("r . L L L", "r . H H U")]
    [InlineData("R . . L r", "U H H U r")]
    [InlineData("L . . . R", "U . . . U")]
    public void The_chain_runs_over_combs_in_a_row_or_over_free_floor_and_never_off_the_board(string before, string after) => Settle(Create(before), after);

    [Fact]
    public void A_match_along_comb_and_honey_is_one_hit_and_the_last_hit_takes_the_comb()
    {
        var board = Create("r r g r\nR . . .");
        // The honey reaches (3, 1) at first. The match takes that end, which makes room for g to
        // fall there and leaves (2, 1) as the new end.
        Swap(board, (2, 0), (3, 0), ". . . .\nU H H g");
        Assert.True(board.Tiles[2, 1] is Honey_Tile { IsOnEndOfHoneyChain: true });
        board.Damage((2, 1), 3);
        Settle(board, ". . . .\nU H . g");
        // One honey is left, so this third hit takes it together with the comb.
        board.Damage((0, 1), 1);
        Settle(board, ". . . .\n. . . g");
    }

    /// <summary>The last two of twelve columns are out of play.</summary>
    [Fact]
    public void Honey_of_a_comb_that_is_not_in_play_yet_stays()
    {
        var board = Create("x x x x x x x x x . L x");
        board.Damage((9, 0), 1);
        Settle(board, "x x x x x x x x x H U x");
    }

    [Fact]
    public void A_blast_over_all_of_it_is_one_hit()
    {
        var board = Create(". @ .\nR . .");
        new BoardController(new() { TurnCount = 9 }, board, []).TapTile(board.Tiles[1, 0]!);
        Settle(board, ". . .\nU H .");
    }
}
