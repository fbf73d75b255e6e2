namespace Lumavale.Match3;

/// <summary>Boards and moves by chance. Every board comes to rest, loses no piece and doubles none, and keeps to its own rules of moves.</summary>
public class SoakTests
{
    const int MostTicks = 500;

    [Fact]
    public void No_board_breaks()
    {
        var seeds = Enumerable.Range(1, int.TryParse(Environment.GetEnvironmentVariable("SOAK"), out var many) ? many : 300);
        var failures = new System.Collections.Concurrent.ConcurrentBag<string>();
        Parallel.ForEach(seeds, seed =>
        {
            try
            {
                Play((uint)seed);
            }
            catch (Exception error)
            {
                failures.Add($"Seed {seed}: {error.Message}\n{error.StackTrace}");
            }
        });
        Assert.True(failures.IsEmpty, $"{failures.Count} boards broke. {string.Join("\n", failures.OrderBy(failure => failure.Length).Select(f => f.Split("\n")[0]))}");
    }

    static void Play(uint seed)
    {
        var chance = RandomStream.FromSeed(seed * 2654435761);
        var controller = new BoardController(new() { TurnCount = 1000 }, CreateBoard(seed, chance), []);
        var board = controller.BoardState;
        var pieces = board.AllTiles.ToHashSet();
        board.TileDestroyed += tile => Require(pieces.Remove(tile), $"{tile} was cleared twice");

        Settle(board, pieces);
        for (var turn = 0; turn < 20; turn++)
        {
            if (!board.Moves.IsMovePossible() && !board.Moves.ShuffleUntilPossibleMove(true)) return;
            var moves = Match3AI.FindAllPossibleMoves(controller);
            Require(moves.Count > 0, "The board says that a move is possible, and the search finds none");
            var move = moves[chance.NextInt(moves.Count)];
            var copy = controller.Clone();
            Require(TryMove(controller, move), $"The board refused {move}");
            Settle(board, pieces);

            Require(TryMove(copy, move), $"A copy refused {move}");
            Settle(copy.BoardState, [.. copy.BoardState.AllTiles]);
            Require(board.LayoutHashCode() == copy.BoardState.LayoutHashCode(), $"{move} ends otherwise on a copy");
        }
    }

    static bool TryMove(BoardController controller, AIMove move)
    {
        var tiles = controller.BoardState.Tiles;
        var (tile, other) = (tiles[move.TileA]!, tiles[move.TileB]);
        return controller.SwapTiles(other != null ? new(tile, other) : new(tile, move.TileB));
    }

    static void Settle(BoardState board, HashSet<Tile> pieces)
    {
        for (var tick = 0; tick == 0 || !board.AtRest; tick++)
        {
            Require(tick < MostTicks, $"No rest after {MostTicks} ticks: {string.Join(" ", TestBoard.Rows(board))}");
            board.Tick();
            pieces.UnionWith(board.AllTiles);
        }
        pieces.RemoveWhere(tile => tile.Removed);
        var found = new HashSet<Tile>();
        for (var slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            if (board.Tiles.Slots[slot] is not { } tile) continue;
            Require(tile.Position == board.Tiles.PositionOf(slot) && found.Add(tile), $"{tile} also stands at {board.Tiles.PositionOf(slot)}");
            Require(board.Positioning.CellExistsAtPosition(tile.Position), $"{tile} stands on nothing");
        }
        Require(found.SetEquals(pieces), $"{pieces.Count - found.Count} pieces are lost");
    }

    // Holes, walls, passages, blockers and free floor; on some boards gravity turns.
    static BoardState CreateBoard(uint seed, RandomStream chance)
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
        var colours = chance.NextInt(4, 7);
        var board = new BoardState(new()
        {
            Cells = cells,
            Tiles = new(width, height),
            HorizontalWalls = below,
            VerticalWalls = beside,
            Seed = seed,
            UniqueArchetypes = [TestBoard.ColourKind, TestBoard.FloorKind],
            Spawners = [TestSpawnerArchetype.CreateSpawner(width, colours)],
        });
        for (var slot = 0; slot < board.Tiles.Slots.Length; slot++)
        {
            var position = board.Tiles.PositionOf(slot);
            if (!board.Positioning.CellCanAcceptTile(position) || chance.NextInt(5) == 0) continue;
            board.PlaceTile(chance.NextFloat() < blockers
                ? new(TestBoard.BlockerKind, position, 1, BoardSize.One)
                : TestBoard.Colours[chance.NextInt(colours)].CreateTile(position, board));
        }
        return board;
    }

    static void Require(bool holds, string otherwise)
    {
        if (!holds) throw new InvalidOperationException(otherwise);
    }
}
