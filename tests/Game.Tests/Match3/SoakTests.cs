using Lumavale.Tests;

namespace Lumavale.Match3;

/// <summary>Boards and moves by chance. Every board comes to rest, loses no piece and doubles none, and keeps to its own rules of moves.</summary>
public class SoakTests : GameTest
{
    const int MostTicks = 500;

    static readonly int boards = int.TryParse(Environment.GetEnvironmentVariable("SOAK"), out var many) ? many : 200;

    public SoakTests() => TestBoard.Settings.SetAsInstance();

    [Fact]
    public void No_hidden_board_breaks()
    {
        var failures = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.For(1, boards + 1, seed => failures.Add(Play((uint)seed, null)));
        Report(failures);
    }

    [Fact]
    public void No_animated_board_breaks() =>
        Report([.. Enumerable.Range(1, boards / 2).Select(seed => Play((uint)seed, new SlowBoardView(RandomStream.FromSeed((uint)seed))))]);

    static void Report(IReadOnlyCollection<string> failures)
    {
        var broken = failures.Where(failure => failure.Length > 0).OrderBy(failure => failure.Length).ToArray();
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
        var chance = RandomStream.FromSeed(seed * 2654435761);
        var controller = new BoardController(new(), CreateBoard(seed, chance, view), []);
        var board = controller.BoardState;
        var pieces = board.AllTiles.ToHashSet();
        board.TileDestroyed += tile => Require(pieces.Remove(tile), $"{tile} was cleared twice");

        Settle(board, pieces);
        for (var turn = 0; turn < 20; turn++)
        {
            controller.DamagePosition((chance.NextInt(board.Tiles.Width), chance.NextInt(board.Tiles.Height)), true, out _);
            Settle(board, pieces);
            if (!board.Moves.IsMovePossible() && !board.Moves.ShuffleUntilPossibleMove(true)) return;
            var moves = Match3AI.FindAllPossibleMoves(controller);
            Require(moves.Count > 0, "The board says that a move is possible, and the search finds none");
            var move = moves[chance.NextInt(moves.Count)];
            var copy = controller.Clone();
            Require(TryMove(controller, move), $"The board refused {move}");
            Settle(board, pieces);
            if (view != null) continue; // what falls when is then up to the view

            Require(TryMove(copy, move), $"A copy refused {move}");
            Settle(copy.BoardState, [.. copy.BoardState.AllTiles]);
            Require(board.LayoutHashCode() == copy.BoardState.LayoutHashCode(), $"{move} ends otherwise on a copy");
        }
    }

    static bool TryMove(BoardController controller, AIMove move)
    {
        var tiles = controller.BoardState.Tiles;
        var (tile, other) = (tiles[move.TileA]!, tiles[move.TileB]);
        if (move.Type == AIMove.MoveType.TapTile) return controller.TapTile(tile) == controller.BoardState;
        return controller.SwapTiles(other != null ? new(tile, other) : new(tile, move.TileB));
    }

    static void Settle(BoardState board, HashSet<Tile> pieces)
    {
        for (var tick = 0; tick == 0 || !board.AtRest; tick++)
        {
            Require(tick < MostTicks, $"No rest after {MostTicks} ticks: {string.Join(" ", TestBoard.Rows(board))}");
            pieces.UnionWith(board.AllTiles); // a move can make some and use them up at once
            board.Tick();
            if (board.Animation.BoardView is SlowBoardView view)
            {
                view.Step(board);
                Step();
            }
            pieces.UnionWith(board.AllTiles);
        }
        pieces.RemoveWhere(tile => tile.Removed);
        var found = new HashSet<Tile>();
        for (var slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            if (board.Tiles.Slots[slot] is not { } tile) continue;
            Require(Covers(tile, board.Tiles.PositionOf(slot)), $"{tile} also stands at {board.Tiles.PositionOf(slot)}");
            found.Add(tile);
            Require(tile is { Frozen: false, Suspended: false, Invincible: false } and not Bomb_Tile { Exploded: true }, $"{tile} is left over");
            Require(board.Positioning.CellExistsAtPosition(tile.Position), $"{tile} stands on nothing");
        }
        Require(found.SetEquals(pieces), $"{pieces.Count - found.Count} pieces are lost");
        Require(!board.TilesCanFall, "It rests although something can fall");
        Require(board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag) == 0, "A disco ball never ends");
    }

    static bool Covers(Tile tile, BoardPosition position)
    {
        foreach (var covered in tile.Covered)
            if (covered == position) return true;
        return false;
    }

    // Holes, walls, passages, blockers, power-ups and free floor; on some boards gravity turns.
    internal static BoardState CreateBoard(uint seed, RandomStream chance, IBoardView? view)
    {
        var (width, height) = (chance.NextInt(3, 10), chance.NextInt(3, 10));
        var (holes, passages, walls, blockers) = (chance.NextFloat() / 4, chance.NextFloat() / 6, chance.NextFloat() / 6, chance.NextFloat() / 6);
        var turns = chance.NextInt(4) == 0 ? 0.2f : 0;
        var cells = new CellGrid(width, height, 2);
        var (below, beside) = (new Grid<bool>(width, height), new Grid<bool>(width, height));
        for (var x = 0; x < width; x++)
        {
            for (var y = 0; y < height; y++)
            {
                below[x, y] = chance.NextFloat() < walls;
                beside[x, y] = chance.NextFloat() < walls;
                if (chance.NextFloat() < holes) continue;
                var factory = chance.NextFloat() < passages ? TestBoard.Passage : TestBoard.Floor;
                var gravity = chance.NextFloat() < turns ? (Direction)chance.NextInt(4) : Direction.Down;
                cells[x, y, 0] = TestBoard.CreateCell(factory, new(x, y, 0), gravity);
            }
        }
        var (colours, powerUps) = (chance.NextInt(4, 7), chance.NextInt(4) == 0 ? 0.5f : 0.05f);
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
        for (var slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            var position = board.Tiles.PositionOf(slot);
            if (board.Tiles[position] != null || !board.Positioning.CellCanAcceptTile(position) || chance.NextInt(5) == 0) continue;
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
