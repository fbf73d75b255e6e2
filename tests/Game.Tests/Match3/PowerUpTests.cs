/*
 * Checks what power-ups clear, alone and in pairs, which matches create them, how flyers choose
 * targets, and that chains and errors leave the board usable. Most tests draw boards as text:
 * Columns splits the pictures, Create builds the board with its goal, Play makes the move, and
 * Settle ticks until rest. Many cases run both without a view and with a SlowBoardView, because
 * the outcome must not depend on how long animations take. The size limit in TestBoard.Settings is
 * shared, so it is raised for these tests and put back in Dispose.
 */
using Lumavale.Tests;

namespace Lumavale.Match3;

public sealed class PowerUpTests : GameTest
{
    /// <summary>
    /// A board that never rests fails the test after this many ticks, with its picture in the
    /// message, instead of hanging the run.
    /// </summary>
    const int MostTicks = 1000;

    /// <summary>
    /// With the usual width of 9, a board of 8 columns already has one out of play, and the wide
    /// pictures below would give other results.
    /// </summary>
    public PowerUpTests() => TestBoard.Settings.MaxBoardViewSize = new(11, 14); // up to 9 columns are all in play

    /// <summary>
    /// The settings object outlives the test, and other tests count on a width of 9, so the old
    /// size goes back before the base class cleans up.
    /// </summary>
    public override void Dispose()
    {
        TestBoard.Settings.MaxBoardViewSize = new(9, 12);
        base.Dispose();
    }

    /// <summary>
    /// What power-ups clear: '-' and '|' are rockets, '@' a bomb, '~' a paper plane, '*' a disco ball. x is a box, and blue pieces are what the
    /// goal wants. Two boards: before, and after a tap on the power-up. Three: before, after it was moved onto its right neighbour, and after
    /// that one was moved onto it.
    /// </summary>
    public static TheoryData<string, string> Rules => new()
    {
        { "A rocket clears its row", """
            xxxxx   xxxxx
            xx-xx   .....
            xxxxx   xxxxx
            """ },
        { "A rocket clears its column", """
            xx|xx   xx.xx
            xxxxx   xx.xx
            xxxxx   xx.xx
            """ },
        { "A bomb clears the square around it", """
            xxxxxxx   xxxxxxx
            xxxxxxx   x.....x
            xxxxxxx   x.....x
            xxx@xxx   x.....x
            xxxxxxx   x.....x
            xxxxxxx   x.....x
            xxxxxxx   xxxxxxx
            """ },
        { "A paper plane hits what stands beside it and flies to what blocks the board most", """
            ......x   .......
            .......   .......
            xxx~xxx   xx...xx
            xxxxxxx   xxx.xxx
            """ },
        { "A disco ball clears the commonest colour and hurts the boxes beside it", """
            xxxxxxxxx   x.xxxxx.x
            xrxxgxxrx   ...x.x...
            xxxxxxxxx   x.xx.xx.x
            xxxx*xxxx   xxx...xxx
            xxxxxxxxx   xxxxgxxxx
            """ },
        { "A disco ball clears the commonest colour of those in play, which the sides of such a wide board are not", """
            rxxxxxxxxxxrr   rxxx.xxxxxxrr
            xxxx*xxxxxxxx   xxx...x.xxxxx
            xxxxxxxgxxxxx   xxxx.x...xxxx
            """ },
        { "A disco ball clears the colour of the piece that it is swapped with", """
            xxxxxxx   xxx..xx   xxx..xx
            rxx*gxx   rx....x   rx....x
            xxxxxxx   xxx..x.   xxx..x.
            rxxxxxg   rxxxx..   rxxxx..
            """ },
        { "Two rockets clear a row and a column", """
            xxxxxxx   xxx.xxx   xx.xxxx
            xx--xxx   .......   .......
            xxxxxxx   xxx.xxx   xx.xxxx
            """ },
        { "Two rockets clear a row and a column, whichever way they fly", """
            xxxxxxx   xxx.xxx   xx.xxxx
            xx-|xxx   .......   .......
            xxxxxxx   xxx.xxx   xx.xxxx
            """ },
        { "Two rockets clear a row and a column, whichever way they fly", """
            xxxxxxx   xxx.xxx   xx.xxxx
            xx||xxx   .......   .......
            xxxxxxx   xxx.xxx   xx.xxxx
            """ },
        { "A rocket and a bomb clear three rows and three columns", """
            xxxxxxx   xx...xx   x...xxx
            xxxxxxx   .......   .......
            xx-@xxx   .......   .......
            xxxxxxx   .......   .......
            xxxxxxx   xx...xx   x...xxx
            """ },
        { "A rocket and a bomb clear three rows and three columns", """
            xxxxxxx   xx...xx   x...xxx
            xxxxxxx   .......   .......
            xx|@xxx   .......   .......
            xxxxxxx   .......   .......
            xxxxxxx   xx...xx   x...xxx
            """ },
        { "Two bombs clear everything", """
            xxxxxxxxx   .........   .........
            xxxxxxxxx   .........   .........
            x@@xxxxxx   .........   .........
            xxxxxxxxx   .........   .........
            """ },
        { "Two paper planes send out a third", """
            x..x..x   .......   .......
            .......   .......   .......
            xx~~xxx   xx...xx   x...xxx
            xxxxxxx   xxx.xxx   xx.xxxx
            """ },
        { "A paper plane takes a rocket to where it hits most of what the goal wants", """
            xxxxxxx   xxx.xxx   xx.xxxx
            xx~-xxx   xx...xx   x...xxx
            xxxxxxx   xxx.xxx   xx.xxxx
            xxxxxxx   xxxxxxx   xxxxxxx
            bxxbxbx   .......   .......
            """ },
        { "A paper plane takes a rocket to where it hits most of what the goal wants", """
            xxxxxxb   xxx.xx.   xx.xxx.
            xx~|xxx   xx...x.   x...xx.
            xxxxxxx   xxx.xx.   xx.xxx.
            xxxxxxb   xxxxxx.   xxxxxx.
            """ },
        { "A paper plane takes a bomb there, too", """
            xxxxxxxxx   xxx.xxxxx   xx.xxxxxx
            xx~@xxxxx   xx...xxxx   x...xxxxx
            xxxxxxxxx   xxx.xxxxx   xx.xxxxxx
            xxxxxxxxx   xxx.....x   xxx.....x
            xxxxxxbxx   xxx.....x   xxx.....x
            xxxxxxxxx   xxx.....x   xxx.....x
            xxxxbxbxx   xxx.....x   xxx.....x
            """ },
        { "A disco ball turns the commonest colour into rockets, which fly by chance along or across", """
            rxxxxxxxx   .xxxxxxx.   .xxxxxxx.
            xxx*-xxxx   .........   .........
            xxxxxxxxr   .xxxxxxx.   .xxxxxxx.
            xxxxxxxxx   .xxxxxxx.   .xxxxxxx.
            """ },
        { "A disco ball turns the commonest colour into rockets, which fly by chance along or across", """
            rxxxxxxxx   .xxxxxxx.   .xxxxxxx.
            xxx*|xxxx   .........   .........
            xxxxxxxxr   .xxxxxxx.   .xxxxxxx.
            xxxxxxxxx   .xxxxxxx.   .xxxxxxx.
            """ },
        // Of 10 columns, the first is out of play.
        { "A disco ball turns the commonest colour into bombs", """
            xxxxxxxxxx   x.....xxxx   x....xxxxx
            xx*@xxxxxx   x.........   x.........
            xxxxxxxxxx   x.........   x.........
            xxxxxxxrxx   x.........   x.........
            xxxxxxxxxx   xxxxx.....   xxxxx.....
            """ },
        { "A disco ball turns the commonest colour into paper planes", """
            x.......x   .........   .........
            .........   .........   .........
            xxx*~xxxx   xxx...xxx   xx...xxxx
            xxxxxxxxr   xxxx.xxx.   xxx.xxxx.
            """ },
        { "Two disco balls clear everything", """
            xxxxxxxxx   .........   .........
            xxxxxxx**   .........   .........
            xxxxxxxxx   .........   .........
            """ },
    };

    /// <summary>
    /// Plays each picture in three ways that must end alike: directly, on a clone in a worker, and
    /// with a slow view. A difference means that the result hangs on shared state, on the thread or
    /// on the timing of animations.
    /// </summary>
    [Theory]
    [MemberData(nameof(Rules))]
    public void Power_ups_clear_the_same_on_every_board(string rule, string boards)
    {
        string[][] pictures = Columns(boards);
        var first = FindPowerUp(pictures[0]);
        // Two pictures mean a tap, written as a move from a position to itself. Three mean a swap
        // in both directions. For "xx--xxx" in row 1 these are (2, 1) to (3, 1) and back, and the
        // cleared column is that of the target: 3 in the second picture and 2 in the third.
        var moves = pictures.Length == 2 ? new[] { (first, first) } : [(first, first + (1, 0)), (first + (1, 0), first)];
        foreach (var ((from, to), expected) in moves.Zip(pictures[1..]))
        {
            // Each run builds its own board from the picture, since playing uses it up.
            string[][] results =
            [
                Play(Create(pictures[0]), from, to),
                StepUntil(Worker.Run(() => Play(Create(pictures[0]).Clone(), from, to))),
                Play(Create(pictures[0], new SlowBoardView(RandomStream.FromSeed(1))), from, to),
            ];
            // The rule goes into both sides of the comparison just to show its name when a case
            // fails.
            Assert.All(results, result => Assert.Equal((rule, Join(expected)), (rule, Join(result))));
        }
    }

    /// <summary>What the best move leaves: before and after it. The power-up stands where the player has moved a piece.</summary>
    public static TheoryData<string, string> Matches => new()
    {
        { "Four in a row leave a rocket that flies across it", """
            rgrr   .|..
            xrxx   xgxx
            """ },
        { "Four in a column leave one that flies along the row", """
            rx   .x
            rx   .x
            gr   .g
            rx   -x
            """ },
        { "Five leave a disco ball", """
            rrgrr   ..*..
            xxrxx   xxgxx
            """ },
        { "A square leaves a paper plane", """
            rrx   ..x
            rgr   .~g
            """ },
        { "A square leaves a paper plane also when one more stands in line", """
            xrrx   x..x
            rrgr   ..~g
            """ },
        { "Two lines that cross leave a bomb", """
            xrxx   x.xx
            xrxx   x.xx
            rgrr   g@..
            """ },
        { "Two lines that cross leave a disco ball when one is five long", """
            xxrxx   xx.xx
            xxrxx   xx.xx
            rrgrr   ..*..
            xxrxx   xxgxx
            """ },
        { "Three leave nothing", """
            rgr   ...
            xrx   xgx
            """ },
    };

    /// <summary>
    /// Lets the AI play the largest match on a drawn board and compares what is left. The pictures
    /// are made so that the wanted move is the largest one there; a smaller match added to them
    /// does no harm, but a larger one would be played instead.
    /// </summary>
    [Theory]
    [MemberData(nameof(Matches))]
    public void Large_matches_leave_power_ups(string rule, string boards)
    {
        string[][] pictures = Columns(boards);
        var created = new List<Tile>();
        var board = Create(pictures[0]);
        // The board settles before the listener is added, so only power-ups from the move itself
        // are recorded.
        Settle(board);
        board.MatchPowerupCreated += (_, tile) => created.Add(tile);
        var controller = new BoardController(new(), board, board.Goals);
        Match3AI.PerformAIMove(controller, new Match3AI(controller).GetPossibleMove(AIMoveSearchType.LargestMatch), MostTicks);
        Assert.Equal((rule, Join(pictures[1])), (rule, Join(TestBoard.Rows(board))));
        // Each power-up on the board must have been announced once, and none that is not there.
        // For a match of three both sides are empty.
        Assert.Equal(board.AllTiles.OfType<Bomb_Tile>(), created);
    }

    /// <summary>
    /// Sets up one target of each rank and asks for a target eight times, damaging each answer so
    /// that the next rank comes up. The board is not ticked in between, so nothing falls and the
    /// positions stay as placed.
    /// </summary>
    [Fact]
    public void Flyers_take_first_what_blocks_the_board_most()
    {
        var board = Create([".......~", "gggxggbg"]);
        Cover(0, new Lock_CellArchetype { Tags = [CellTag.Lock] });
        Place((1, 1), TileTag.PowerUpDamageOnly);
        Place((3, 0), TileTag.Obstacle); // can fall, unlike the box below
        // What brings this piece down is clearing the place below it, so the expected target is
        // (4, 1) and not (4, 0).
        Place((4, 0), TileTag.GravityCollectable);
        Cover(5, new Standard_CellArchetype { Tags = [CellTag.Petal] });

        var targets = new List<BoardPosition>();
        for (int i = 0; i < 8; i++)
        {
            // Asking alone changes nothing here; it is the damage that takes the target out of the
            // running for the next round.
            targets.Add(BombDamage.GetHomingBombTarget((Bomb_Tile)board.Tiles[7, 0]!, null, null, board).TargetPos);
            board.Damage(targets[^1], 1);
        }
        // The lock comes first, then the piece that only power-ups can hurt, the box that can't
        // fall, the obstacle that can, the piece under the collectable, the petal, and last the
        // blue one that the goal wants.
        Assert.Equal([(0, 1), (1, 1), (3, 1), (3, 0), (4, 1), (5, 1), (6, 1)], targets[..7]);
        // Two plain green pieces are left. They rank alike, so either may come eighth.
        Assert.Contains(targets[7], new BoardPosition[] { (2, 1), (7, 1) });

        // A blocker with one health, so a single hit takes it away.
        void Place(BoardPosition position, TileTag tag) =>
            board.PlaceTile(new(new TestBoard.Blocker_TileArchetype { Tags = [tag] }, position, 1, BoardSize.One));

        // Covers lie on layer 1, above the floor at layer 0. TakesGeneralDamage is set because the
        // loop hurts them with plain damage; a cover that ignored it would be chosen again in each
        // round.
        void Cover(int x, BaseCellArchetype kind)
        {
            kind.TakesGeneralDamage = true;
            // A lock needs its own cell class, the other kinds use the general one.
            board.PlaceCell(kind is Lock_CellArchetype
                ? new Lock_Cell(kind, new(x, 1, 1), BoardSize.One, Direction.Down, 1)
                : new(kind, new(x, 1, 1), BoardSize.One, Direction.Down, 1));
        }
    }

    [Fact]
    public void A_flyer_that_aims_anew_leaves_the_others_their_target()
    {
        var board = Create(["b......", ".......", "...~...", "......b"], new SlowBoardView(RandomStream.FromSeed(1)));
        var plane = (Bomb_Tile)board.Tiles[3, 2]!;
        var first = board.Tiles[0, 0]!;
        var second = board.Tiles[6, 3]!;
        // With two health the first piece is worth two flyers, so both choose it although another
        // blue one is there.
        first.Health = 2;
        // Only the second flyer spawns a new flyout. The number tells the two apart, so that one
        // can be aimed anew without the other.
        for (int flyer = 0; flyer < 2; flyer++)
            board.Start(BombDamage.DamageHoming(plane, board, spawnNewFlyout: flyer > 0, flyer, BombDamage.HitOnce, null, null));
        Assert.Equal((2, 0), CountFlyers());

        // The target disappears while both are in the air. Only flyer 0 is asked to aim again, so
        // its reservation moves to the second piece, and flyer 1 keeps the one it made.
        first.Damage(2, board);
        Assert.Same(second, BombDamage.UpdateHomingBombTarget(plane, 0, board)!.TargetTile);
        Assert.Equal((1, 1), CountFlyers());
        Settle(board);
        // Landing must give reservations back. One left over would make later flyers avoid a
        // position that nobody is heading for.
        Assert.Equal((0, 0), CountFlyers());
        Assert.Empty(board.AllTiles);

        (int, int) CountFlyers()
        {
            board.HomingPositionReserved((0, 0), out int toFirst);
            board.HomingPositionReserved((6, 3), out int toSecond);
            return (toFirst, toSecond);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_largest_chain_comes_to_rest(bool isSeen)
    {
        // Starts from a swap in the middle of a board that holds nothing but power-ups. Settle
        // fails if the chain goes on past MostTicks. Once it rests, all 81 pieces must be there
        // and no Bomb_Tile may still be marked as exploded.
        var board = TestBoard.CreateFullOfPowerUps(isSeen ? new SlowBoardView(RandomStream.FromSeed(1)) : null);
        Play(board, (4, 4), (5, 4));
        Assert.Equal(81, board.AllTiles.Count());
        Assert.DoesNotContain(board.AllTiles, tile => tile is Bomb_Tile { Exploded: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_error_in_an_explosion_leaves_the_board_free(bool isSeen)
    {
        // Goes through each ordered pair, since a swap can run different code depending on which
        // piece is moved onto which.
        foreach (char one in TestBoard.PowerUps)
        {
            foreach (char other in TestBoard.PowerUps)
            {
                // The reds give a disco ball a colour to pick, and the boxes around give the other
                // power-ups something to damage.
                var board = Create(["xxxxxx", $"xr{one}{other}rx", "xxxxxr"], isSeen ? new SlowBoardView(RandomStream.FromSeed(1)) : null);
                // Throws at each hit, so an explosion breaks off in the middle, while it still
                // holds pieces or has raised its counter.
                board.TileDamaged += (_, _) => throw new InvalidOperationException("Broken");
                Play(board, (2, 1), (3, 1));
                // Taken inside the loop, so each pair must have reported an error of its own.
                Assert.NotEmpty(TakeErrors());
                // A counter left above 0 would make the board believe that a disco ball is still
                // at work.
                Assert.Equal(0, board.GetCounter(Bomb_TileArchetype.DiscoBallBombActiveFlag));
                Assert.All(board.AllTiles, tile =>
                    Assert.True(tile is { Frozen: false, Suspended: false, Invincible: false } and not Bomb_Tile { Exploded: true }));
            }
        }
    }

    // A tap where both positions are the same.
    static string[] Play(BoardState board, BoardPosition from, BoardPosition to)
    {
        var controller = new BoardController(new(), board, board.Goals);
        // The pieces are looked up after this, because settling may move them.
        Settle(board);
        var tile = board.Tiles[from]!;
        var other = board.Tiles[to]!;
        // SwapTiles must accept the move; a refused swap would otherwise look like a power-up that
        // clears nothing.
        if (tile == other) controller.TapTile(tile);
        else Assert.True(controller.SwapTiles(new(tile, other)));
        Settle(board);
        return TestBoard.Rows(board);
    }

    static void Settle(BoardState board)
    {
        // Ticks at least once, because a move may not have changed AtRest before the first tick.
        for (int tick = 0; tick == 0 || !board.AtRest; tick++)
        {
            Assert.True(tick < MostTicks, "No rest: " + Join(TestBoard.Rows(board)));
            board.Tick();
            // Without a slow view nothing has to be waited for and ticks follow one another
            // directly. With one, the view and the game also take a step after each tick, or the
            // animations that the board waits for would never end.
            if (board.Animation.BoardView is not SlowBoardView view) continue;
            view.Step(board);
            Step();
        }
    }

    static BoardState Create(string[] rows, IBoardView? view = null)
    {
        // 20 blue pieces are more than any picture has, so the goal stays open and blue stays
        // wanted during the whole play.
        Goal[] goals = [new CollectColourTiles_Goal { Targets = [new(TileColour.Blue, 20)] }];
        var board = TestBoard.Create(1, 0, view, goals, rows);
        // The goals get the finished board, so this comes after it is created.
        foreach (var goal in goals) goal.OnLevelStart(board);
        return board;
    }

    static BoardPosition FindPowerUp(string[] rows)
    {
        // Finds the topmost row with a power-up and the leftmost one in it, so for a pair side by
        // side it is the left one. There must be one: without it the index is -1 and the next line
        // throws.
        int y = Array.FindIndex(rows, row => row.IndexOfAny(TestBoard.PowerUps) >= 0);
        return (rows[y].IndexOfAny(TestBoard.PowerUps), y);
    }

    // Boards that are drawn side by side.
    static string[][] Columns(string boards)
    {
        // Spaces only part the pictures, so a free place has to be drawn as a dot. "rgr   ..."
        // over "xrx   xgx" gives two boards, "rgr", "xrx" and "...", "xgx". The first line sets
        // how many boards there are, and a later line with fewer parts throws.
        string[][] rows = boards.Split('\n').Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        return [.. Enumerable.Range(0, rows[0].Length).Select(column => rows.Select(row => row[column]).ToArray())];
    }

    /// <summary>
    /// The leading line break puts the picture on lines of its own in a failure message, so its
    /// columns stay aligned.
    /// </summary>
    static string Join(string[] rows) => "\n" + string.Join('\n', rows);
}
