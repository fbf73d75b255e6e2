/*
 * Plays boards made by chance, once without animations and once with slow ones, and collects what
 * goes wrong instead of stopping at the first failure. Play turns an exception into a line of text
 * with its seed, and Report fails the test if any line is left. Within PlayMoves, BoardWatch
 * brings the board to rest after each disturbance, and CheckRest then looks for leftovers. The
 * seed determines the board, the moves and the view's delays, so the number in a failure is enough
 * to play that board again.
 */
using Lumavale.LevelLab;
using Lumavale.Tests;

namespace Lumavale.Match3;

/// <summary>Boards and moves by chance. Every board comes to rest, loses no piece and doubles none, and keeps to its own rules of moves.</summary>
public class SoakTests : GameTest
{
    /// <summary>
    /// The environment variable SOAK sets the number of boards; unset or not a number, it means
    /// 200. The animated test plays half as many, so SOAK=1 gives one hidden board and no animated
    /// one.
    /// </summary>
    static readonly int boards = int.TryParse(Environment.GetEnvironmentVariable("SOAK"), out int many) ? many : 200;

    public SoakTests() => TestBoard.Settings.SetAsInstance();

    [Fact]
    public void No_hidden_board_breaks()
    {
        // Boards are played on several threads at once, so the collection must accept failures
        // from all of them. They arrive in any order.
        var failures = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.For(1, boards + 1, seed => failures.Add(Play((uint)seed, null)));
        Report(failures);
    }

    /// <summary>
    /// The view draws its delays from a stream of its own, so they do not use up numbers meant for
    /// the board and its moves.
    /// </summary>
    [Fact]
    public void No_animated_board_breaks() =>
        Report([.. Enumerable.Range(1, boards / 2).Select(seed => Play((uint)seed, new SlowBoardView(RandomStream.FromSeed((uint)seed))))]);

    static void Report(IReadOnlyCollection<string> failures)
    {
        // Play returns an empty text for a board that held. The shortest messages come first, so
        // the 20 that are shown stay readable.
        string[] broken = failures.Where(failure => failure.Length > 0).OrderBy(failure => failure.Length).ToArray();
        Assert.True(broken.Length == 0, $"{broken.Length} boards broke\n{string.Join('\n', broken.Take(20))}");
    }

    // What went wrong, or nothing.
    static string Play(uint seed, SlowBoardView? view)
    {
        try
        {
            PlayMoves(seed, view);
            return "";
        }
        catch (Exception error)
        {
            return $"Seed {seed}: {error.Message}";
        }
    }

    static void PlayMoves(uint seed, SlowBoardView? view)
    {
        // Without the factor, neighbouring seeds would begin with similar numbers.
        var chance = RandomStream.FromSeed(seed * 2654435761);
        // The product wraps within 32 bits. As the factor is odd, two different seeds still never
        // give the same number.
        var controller = new BoardController(new(), CreateBoard(seed, chance, view), []);
        var board = controller.BoardState;
        var watch = new BoardWatch(controller, view == null ? null : () =>
        {
            view.Step(board);
            Step();
        });
        // A new board has gaps and perhaps finished lines, so it must settle before the first
        // move.
        watch.Settle();
        for (int turn = 0; turn < 20; turn++)
        {
            controller.DamagePosition((chance.NextInt(board.Tiles.Width), chance.NextInt(board.Tiles.Height)), true, out _);
            watch.Settle();
            var copy = controller.Clone();
            // Both copies are taken before the move. Cloned later, the stream would already have
            // moved on, and the copied board would get a different move.
            var chanceOfCopy = chance.Clone();
            // A board on which no move is made ends its game early; that does not count as a
            // failure.
            if (!watch.MoveByChance(chance)) return;
            CheckRest(board);
            if (view != null) continue; // what falls when is then up to the view
            new BoardWatch(copy).MoveByChance(chanceOfCopy);
            Require(board.LayoutHashCode() == copy.BoardState.LayoutHashCode(), $"Move {turn + 1} ends otherwise on a copy");
        }
    }

    // These boards have nothing that would hold a piece for longer than a move.
    static void CheckRest(BoardState board)
    {
        foreach (var tile in board.AllTiles)
            Require(tile is { Frozen: false, Suspended: false, Invincible: false } and not Bomb_Tile { Exploded: true }, $"{tile} is left over");
        // The flag is a counter, so each disco ball that raised it must also have lowered it by
        // the time the board rests.
        Require(board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag) == 0, "A disco ball never ends");
    }

    // Holes, walls, passages, blockers, power-ups and free floor; on some boards gravity turns.
    internal static BoardState CreateBoard(uint seed, RandomStream chance, IBoardView? view)
    {
        // The order of the draws is part of the result: one draw added or moved gives other boards
        // for the same seeds, and a seed reported earlier no longer shows its failure.
        int width = chance.NextInt(3, 10);
        int height = chance.NextInt(3, 10);
        float holes = chance.NextFloat() / 4;
        float passages = chance.NextFloat() / 6;
        float walls = chance.NextFloat() / 6;
        float blockers = chance.NextFloat() / 6;
        float turns = chance.NextInt(4) == 0 ? 0.2f : 0;
        var cells = new CellGrid(width, height, 2);
        var below = new Grid<bool>(width, height);
        var beside = new Grid<bool>(width, height);
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                below[x, y] = chance.NextFloat() < walls;
                beside[x, y] = chance.NextFloat() < walls;
                // A skipped cell stays null and is a hole. Its walls are drawn before this, so a
                // hole can have walls too.
                if (chance.NextFloat() < holes) continue;
                var factory = chance.NextFloat() < passages ? TestBoard.Passage : TestBoard.Floor;
                var gravity = chance.NextFloat() < turns ? (Direction)chance.NextInt(4) : Direction.Down;
                cells[x, y, 0] = TestBoard.CreateCell(factory, new(x, y, 0), gravity);
            }
        }
        int colours = chance.NextInt(4, 7);
        float powerUps = chance.NextInt(4) == 0 ? 0.5f : 0.05f;
        var board = new BoardState(new()
        {
            Cells = cells,
            Tiles = new(width, height),
            HorizontalWalls = below,
            VerticalWalls = beside,
            Seed = seed,
            View = view ?? new HiddenBoardView(),
            UniqueArchetypes = [TestBoard.ColourKind, TestBoard.FloorKind],
            Spawners = [TestSpawnerArchetype.CreateSpawner(width, colours)],
        });
        for (int slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            var position = board.Tiles.PositionOf(slot);
            // A position can be taken already, because a blocker two wide also covers its right
            // neighbour. One free position in five stays empty, so that pieces have somewhere to
            // fall.
            if (board.Tiles[position] != null || !board.Positioning.CellCanAcceptTile(position) || chance.NextInt(5) == 0) continue;
            // The chance of a power-up applies only to what did not become a blocker: with 0.1 for
            // blockers and 0.5 for power-ups, 0.9 x 0.5 = 45 in 100 are power-ups.
            board.PlaceTile(chance.NextFloat() < blockers ? new(TestBoard.BlockerKind, position, 1, FreeSize(board, position))
                : chance.NextFloat() < powerUps ? new Bomb_Tile((BombType)chance.NextInt(5), TestBoard.PowerUpKind, position, 1)
                : TestBoard.Colours[chance.NextInt(colours)].CreateTile(position, board));
        }
        return board;
    }

    // Two positions wide where there is room.
    static BoardSize FreeSize(BoardState board, BoardPosition position) =>
        board.Positioning.CellCanAcceptTile(position + (1, 0)) && !board.Positioning.TryGetTileAtPosition(position + (1, 0), out _) ? new(2, 1) : BoardSize.One;

    static void Require(bool holds, string otherwise)
    {
        if (!holds) throw new InvalidOperationException(otherwise);
    }
}
