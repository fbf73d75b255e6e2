/*
 * Opens levels through BoardController and checks what it makes of them: the board's layout, the
 * number of moves, the seed and the state of the game. CreateLevel turns rows of letters into a
 * level, and HiddenBoardView takes the place of a visible board. Unless tickUntilRest is false,
 * the constructor itself lets the board settle, so a new controller may already have ticked. Later
 * changes come from SwapTiles and from ticking the BoardState.
 */
using Lumavale.Tests;

namespace Lumavale.Match3;

public class ControllerTests : GameTest
{
    [Fact]
    public void A_level_stands_upright_on_the_board()
    {
        // In a level Y grows upward. This one does not begin at 0.
        var level = CreateLevel(new(2, 3), "gb", "r.", "y#");
        // The top row lies at Y 3 + 2 = 5, so (2, 5) is the place of g, which the board calls (0,
        // 0).
        level.Walls = [new((2, 5), Horizontal: true)];
        level.PreventShufflePositions = [(2, 5)];
        level.Spawners = [new() { SpawnerArchetype = new TestSpawnerArchetype(4), EntryRegions = new() { Points = [(3, 0)] }, Priority = 1 }];
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;

        Assert.Equal(["gb", "r.", "y#"], TestBoard.Rows(board));
        Assert.True(board.HorizontalWalls[0, 0]);
        Assert.Equal([(0, 0)], board.Moves.PreventShufflePositions);
        Assert.Equal((-2, 3), board.Spawners[0].EntryRegions.Offset); // entry points count rows downwards, here from -3
        // The level keeps its own regions unshifted, so opening it leaves it as it was.
        Assert.Equal(default, level.Spawners[0]!.EntryRegions.Offset);
    }

    /// <summary>
    /// The modifier is a share added to the turns: 20 * 1.25 = 25. A broken result loses its
    /// fraction, 22.5 giving 22, and 1 * 0.1 is raised to 1 so that a move remains.
    /// </summary>
    [Theory]
    [InlineData(20, 0.25f, 25)]
    [InlineData(20, 0.125f, 22)]
    [InlineData(1, -0.9f, 1)]
    public void Difficulty_changes_the_number_of_moves(int turns, float modifier, int moves)
    {
        var level = CreateLevel(default, "rgr", "grb");
        level.TurnCount = turns;
        Assert.Equal(moves, new BoardController(level, new HiddenBoardView(), 1, modifier).StartingTurnCount);
    }

    /// <summary>
    /// The caller's seed wins over the level's, and without either a nonzero one is drawn. A
    /// negative FixedSeed keeps its bits, so -1 becomes uint.MaxValue.
    /// </summary>
    [Fact]
    public void The_seed_comes_from_the_caller_the_level_or_chance()
    {
        var level = CreateLevel(default, "rgr", "grb");
        Assert.NotEqual(0u, new BoardController(level, new HiddenBoardView()).Seed);
        level.FixedSeed = -1;
        Assert.Equal(uint.MaxValue, new BoardController(level, new HiddenBoardView()).Seed);
        Assert.Equal(7u, new BoardController(level, new HiddenBoardView(), 7).Seed);
    }

    [Fact]
    public void A_move_made_before_the_board_has_rested_begins_a_cascade_of_its_own()
    {
        var controller = new BoardController(CreateLevel(default, "rgrbyb", "grbyby"), new HiddenBoardView(), 1);
        var board = controller.BoardState;
        foreach (int x in new[] { 1, 4 })
        {
            // No tick runs between the two swaps, so the second finds the first match still on the
            // board. The streak must begin at 1 again and not go on to 2.
            Assert.True(controller.SwapTiles(new(board.Tiles[x, 0]!, board.Tiles[x, 1]!)));
            Assert.Equal(1, board.Matches.CurrentMatchStreak);
        }
    }

    [Fact]
    public void Moves_run_out()
    {
        var level = CreateLevel(default, "rgr", "grb");
        level.TurnCount = 1;
        var controller = new BoardController(level, new HiddenBoardView(), 1);
        Assert.Equal(Match3GameState.InProgress, controller.GameState);
        // The copy is taken before the move, to show below that its turns and state do not follow
        // the controller's.
        var copy = controller.Clone();
        var tiles = controller.BoardState.Tiles;
        Assert.True(controller.SwapTiles(new(tiles[1, 0]!, tiles[1, 1]!)));
        // The hold on the board ends between two ticks. The level is lost only after the next one, in which belts move.
        controller.BoardState.AddToBoardFluxCounter(true);
        Assert.False(controller.BoardState.TickUntilRest(false, 20));
        controller.BoardState.AddToBoardFluxCounter(false);
        Assert.Equal((true, Match3GameState.InProgress), (controller.BoardState.AtRest, controller.GameState));
        controller.BoardState.TickUntilRest(false);
        Assert.Equal(Match3GameState.GameLost, controller.GameState);
        Assert.Equal((1, Match3GameState.InProgress), (copy.TurnsRemaining, copy.GameState));
        // Added turns also bring a lost game back into progress.
        controller.AddTurns(5);
        Assert.Equal((5, Match3GameState.InProgress), (controller.TurnsRemaining, controller.GameState));
    }

    /// <summary>
    /// The constructor gives up waiting for rest instead of looping for ever. It logs one error
    /// with the seed, by which the case can be repeated, and the game still starts.
    /// </summary>
    [Fact]
    public void A_level_that_never_rests_still_opens()
    {
        var level = CreateLevel(default, "...", "...", "...");
        level.Spawners = [TestSpawnerArchetype.CreateSpawner(3, 1)];
        Assert.Equal(Match3GameState.InProgress, new BoardController(level, new HiddenBoardView(), 1).GameState);
        Assert.EndsWith("does not come to rest (seed 1)", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// Builds a level from rows written top to bottom. Y is turned round, so with two rows at
    /// origin (0, 0) the first row gets Y 1. A '#' leaves out the cell as well, a '.' only the
    /// tile.
    /// </summary>
    static Match3Level CreateLevel(BoardPosition origin, params string[] rows)
    {
        var places =
            from x in Enumerable.Range(0, rows[0].Length)
            from y in Enumerable.Range(0, rows.Length)
            where rows[y][x] != '#'
            select (Letter: rows[y][x], Position: origin + (x, rows.Length - 1 - y));
        return new()
        {
            Cells = [.. places.Select(place => new LevelCell(new(place.Position, 0), TestBoard.Floor))],
            Tiles = [.. places.Where(place => place.Letter != '.').Select(place => new LevelTile(place.Position, TestBoard.FactoryOf(place.Letter)))],
        };
    }
}
