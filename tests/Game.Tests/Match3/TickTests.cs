namespace Lumavale.Match3;

public class TickTests
{
    [Fact]
    public void Hooks_of_a_move_run_in_their_ticks()
    {
        var kind = new ListeningKind();
        var board = TestBoard.Create(1, "rgr", "grb", "byu");
        board.PlaceTile(new Tile(kind, (2, 2), 1, BoardSize.One));
        var controller = new BoardController(new(), board, []);
        board.TickUntilRest(false);
        kind.Heard.Clear();

        Assert.False(controller.SwapTiles(new(board.Tiles[0, 2]!, board.Tiles[1, 2]!)));
        Assert.Equal(0, controller.TurnsMade);
        Assert.True(controller.SwapTiles(new(board.Tiles[1, 0]!, board.Tiles[1, 1]!)));
        Assert.Equal(1, controller.TurnsMade);
        Assert.Empty(kind.Heard); // the swap's own tick calls neither hook

        controller.UpdateBoard();
        Assert.Equal(["immediate"], kind.Heard);
        while (!kind.Heard.Contains("turn")) controller.UpdateBoard();
        Assert.False(board.AtRest); // what the hooks started gets two ticks
        controller.UpdateBoard();
        Assert.False(board.AtRest);
        controller.UpdateBoard();
        Assert.True(board.AtRest);
        Assert.Equal(["immediate", "turn"], kind.Heard);
    }

    [Fact]
    public void A_hold_keeps_the_board_busy_and_a_timeout_ends_the_wait()
    {
        var board = TestBoard.Create("rgb");
        board.PushActiveAnimation();
        Assert.False(board.TickUntilRest(false, 5));
        Assert.Equal(7u, board.TickCount); // one before the count to 5 begins, and one beyond it
        board.PopActiveAnimation();
        Assert.True(board.AtRest);
    }

    [Fact]
    public void Blockers_and_locks_shield_from_damage_unless_it_is_forced()
    {
        var lockKind = new Standard_CellArchetype { Tags = [CellTag.Blocker], TakesGeneralDamage = true };
        var board = TestBoard.Create("rgb", "gbr", "brg");
        var locked = board.Tiles[1, 1]!;
        var plain = board.Tiles[2, 2]!;
        var cell = new Cell(lockKind, new(1, 1, 1), BoardSize.One, Direction.Down, 3);
        board.PlaceCell(cell);
        locked.Hold(this, TileHold.Invincible);
        locked.Health = 2;

        Assert.Same(locked, board.Damage((1, 1), 1));
        Assert.Equal((2, 2), (locked.Health, cell.Health));
        board.Damage((1, 1), 1, forceHitTile: true);
        Assert.Equal((1, 1, true), (locked.Health, cell.Health, locked.Invincible));

        lockKind.TakesGeneralDamage = false; // such a blocker shields even from force
        board.Damage((1, 1), 1, forceHitTile: true);
        Assert.Equal((1, 1), (locked.Health, cell.Health));

        board.Damage((2, 2), 1);
        Assert.Equal(TileState.Destroyed, plain.State);
        board.Tick();
        Assert.Same(plain, board.Tiles[2, 2]); // destroyed between two ticks: cleared by the second
        board.Tick();
        Assert.True(plain.Removed);
    }

    [Fact]
    public void The_same_seed_and_moves_give_the_same_board_after_every_tick_on_every_thread()
    {
        var games = new List<int>[16];
        Parallel.For(0, games.Length, i => games[i] = Play());
        Assert.All(games, game => Assert.Equal(games[0], game));
        // The same on every machine. Whoever changes the rules on purpose writes the new number here.
        Assert.Equal(-271790149, games[0][^1]);

        static List<int> Play()
        {
            var controller = new BoardController(new(), TestBoard.Create(seed: 5, spawnedColours: 4, [.. Enumerable.Repeat(".......", 8)]), []);
            var search = new Match3AI(controller);
            var hashes = new List<int>();
            for (int turn = 0; turn < 10; turn++)
            {
                // Before its first tick an empty board is at rest.
                while (!controller.BoardState.AtRest || (turn == 0 && hashes.Count < 20)) hashes.Add(controller.UpdateBoard().LayoutHashCode());
                Match3AI.PerformAIMove(controller, search.GetPossibleMove(AIMoveSearchType.LargestMatch), 0);
            }
            return hashes;
        }
    }

    sealed class ListeningKind : TileArchetype<Tile>
    {
        public List<string> Heard { get; } = [];

        protected override void OnTileTurnImmediate(Tile tile, BoardState board) => Heard.Add("immediate");

        protected override void OnTileTurn(Tile tile, BoardState board) => Heard.Add("turn");
    }
}
