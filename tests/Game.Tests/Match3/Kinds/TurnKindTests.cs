namespace Lumavale.Match3;

public class TurnKindTests : KindTest
{
    public TurnKindTests()
    {
        Legend['A'] = Placement.Parse("kinds/turn-bomb/clock Red/3");
        Legend['O'] = Placement.Parse("kinds/turn-case/case True");
        Legend['S'] = Placement.Parse("kinds/turn-case/case False");
        Goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 9)] }];
    }

    [Fact]
    public void A_bomb_that_runs_down_costs_moves_and_counts_for_nothing()
    {
        var board = Create("A");
        int moves = 0;
        var target = Goals[0].GetTarget(board.Tiles[0, 0]!)!;
        _ = new BoardController(new(), board, Goals); // tells the goals what happens on the board
        board.OnTurnCountAltered += change => moves += change;
        foreach (int expected in new[] { 0, 0, -3, -3 })
        {
            PassMove(board);
            Assert.Equal(expected, moves);
        }
        Assert.Equal((null, 0), (board.Tiles[0, 0], target.CurrentCount));
    }

    [Fact]
    public void A_bomb_out_of_play_waits()
    {
        var board = Create("A x x x x x x x x x x A");
        for (int move = 0; move < 3; move++) PassMove(board);
        Settle(board, ". x x x x x x x x x x r"); // "r" is the last bomb, out of play
    }

    [Fact]
    public void A_bomb_matches_like_a_piece_of_its_colour()
    {
        Swap(Create("A r g r"), (2, 0), (3, 0), ". . . g");
        Assert.Equal(6, Goals[0].GoalPiecesRemaining);
    }

    [Theory]
    [InlineData(0, ". S")]
    [InlineData(1, "O .")]
    [InlineData(2, ". S")]
    public void A_hit_breaks_the_cases_that_are_open_after_so_many_moves(int moves, string after)
    {
        var board = Create("O S");
        for (int move = 0; move < moves; move++) PassMove(board);
        BombDamage.DamageRadiusTiles((0, 0), 2, board, null, 0);
        Settle(board, after);
    }

    [Fact]
    public void A_flyer_stays_on_the_board_when_only_a_shut_case_is_wanted()
    {
        Goals = [new CollectTiles_Goal { Targets = [new((BaseTileArchetype)Legend['S'].Factory.Archetype, 1)] }];
        var board = Create("S . ~ . g");
        board.Damage((2, 0), 1);
        Settle(board, "S . . . ."); // it has flown to the green piece
    }
}
