/*
 * Checks belts, portals, carpets, ice, donuts and other kinds on boards that are authored as whole
 * levels. Begin puts picture, goals and legend into a level, builds a controller for it and lets
 * the board rest. The tests then damage tiles or pass a move, tick until rest, and compare goal
 * counts, cells or the text from Colours. That text has rows parted by a slash, '?' for a tile
 * without a letter, '.' for a free place and '#' for one that can't take a piece.
 */
namespace Lumavale.Match3;

/// <summary>Kinds that need a level around them: those that are the ground themselves, lay cells, or aim at the goals.</summary>
public class LaidOutKindTests : LevelTest
{
    /// <summary>
    /// An item can stack several placements on one position, from the ground up: F is a belt with
    /// fog and a blue piece on it.
    /// </summary>
    const string Legend = """
        <Legend>
          <Item Key="R" Value="kinds/conveyor-belt/right, kinds/colours/red"/><Item Key="D" Value="kinds/conveyor-belt/down, kinds/colours/green"/>
          <Item Key="L" Value="kinds/conveyor-belt/left, kinds/colours/blue"/><Item Key="U" Value="kinds/conveyor-belt/up, kinds/colours/yellow"/>
          <Item Key="E" Value="kinds/conveyor-belt/right"/><Item Key="F" Value="kinds/conveyor-belt/right, kinds/fog/cover, kinds/colours/blue"/>
          <Item Key="T" Value="kinds/conveyor-belt/teleport-1"/><Item Key="V" Value="kinds/conveyor-belt/receiver-1"/>
          <Item Key="I" Value="kinds/portal/in-1, kinds/colours/red"/><Item Key="O" Value="kinds/portal/out-1"/>
          <Item Key="B" Value="kinds/bush/bush"/><Item Key="C" Value="kinds/ice-cube/cube"/><Item Key="M" Value="kinds/mailbox/mailbox"/>
          <Item Key="1" Value="kinds/donut-shelf/donuts 1"/><Item Key="2" Value="kinds/donut-shelf/donuts 2"/>
          <Item Key="A" Value="kinds/assist/bow"/><Item Key="X" Value="kinds/box/box-3"/><Item Key="P" Value="kinds/petals/layers-1"/>
          <Item Key="W" Value="kinds/hidden-bonus/size-2x2, kinds/petals/layers-1"/><Item Key="K" Value="kinds/curtain/curtain Red/1/2/2"/>
          <Item Key="S" Value="kinds/petal-carpet/lawn, kinds/power-ups/bomb"/><Item Key="N" Value="kinds/fog/cover"/><Item Key="H" Value="kinds/ice/ice-1"/><Item Key="Z" Value="kinds/petals/layers-1, kinds/ice/ice-1, kinds/colours/red"/>
        </Legend>
        """;

    /// <summary>
    /// In the first case the four pieces go round clockwise: r moves right, g down, b left and y
    /// up, which gives yr over bg. In the second, b goes through the teleport at the right end and
    /// comes out behind the receiver at (1, 0), while r and the gap move on by one.
    /// </summary>
    [Theory]
    [InlineData("R D\nU L", "yr/bg")]
    [InlineData("V R E F T", "#br.#")]
    [InlineData("R D\nU g", "rg/yg")] // no loop
    [InlineData("R F T", "rb#")] // no receiver
    public void A_closed_loop_of_belts_moves_on_by_one_after_a_move(string picture, string after)
    {
        var board = Begin(picture);
        foreach (var played in new[] { board.Clone(), board })
        {
            KindTest.PassMove(played);
            Assert.Equal(after, Colours(played));
            // A piece is frozen exactly if there is fog where it lies now. One that was carried
            // out of the fog must be free again.
            Assert.All(played.AllTiles, tile => Assert.Equal(played.Cells.At(tile.Position).ToArray().Any(cell => cell is BrainFog_Cell), tile.Frozen));
        }
    }

    [Fact]
    public void Belts_that_lead_into_a_loop_of_others_are_an_error_that_names_the_place()
    {
        // The belts at (1, 0) and (2, 0) point at each other and form a loop, into which the belt
        // at (0, 0) leads. The board is built without complaint; the error comes when the belts
        // are to move.
        var board = Begin("R R L");
        Assert.Equal("Invalid conveyor loop layout, check near cell (1, 0)", Assert.Throws<InvalidOperationException>(() => KindTest.PassMove(board)).Message);
    }

    /// <summary>
    /// With a receiver, r and then g leave the left column and pile up at the bottom of the right
    /// one. Without it the entry is plain floor, and both fall down their own column.
    /// </summary>
    [Theory]
    [InlineData("g # O\nI # _\n_ # _", ".#./.#g/.#r")]
    [InlineData("g # _\nI # _\n_ # _", ".#./g#./r#.")]
    public void Pieces_fall_from_a_portal_to_its_receiver_if_it_has_one(string picture, string after) => Assert.Equal(after, Colours(Begin(picture)));

    /// <summary>
    /// The bush hides 16 petals, but of the six positions one is taken by the mailbox, so 5 are
    /// laid. The ice cube hides 9 and lacks floor at one corner, so 8 are laid.
    /// </summary>
    [Theory]
    [InlineData("_ _ _\nB _ M", "petals", 8, 16, 5)]
    [InlineData("_ _ _\n_ C _\n_ _ #", "ice-carpet", 2, 9, 8)]
    public void The_last_hit_lays_a_carpet_where_there_is_room_and_nothing_stays_hidden(string picture, string carpet, int hits, int hidden, int laid)
    {
        var board = Begin(picture, $"""<CollectCells_Goal Targets="kinds/{carpet}/kind 0"/>""");
        var target = board.Goals[0].GetTargets().Single();
        var blocker = board.AllTiles.OfType<CarpetLayer_Tile>().First();
        for (int hit = 0; hit < hits; hit++)
        {
            // Until the last hit nothing counts as a target yet, and the full amount stays hidden.
            // Strength 9 still counts as a single hit.
            Assert.Equal((0, hidden), (target.TargetCount, target.HiddenTargetCount));
            board.Damage(blocker.Position, 9);
        }
        board.Damage(blocker.Position, 0); // one hit too many, of strength 0 to spare the carpet
        // What found no room is dropped from the hidden count. Otherwise the goal would wait for
        // cells that can't come.
        Assert.Equal((laid, 0), (target.TargetCount, target.HiddenTargetCount));
        Assert.Equal(laid, board.AllCells.Count(cell => cell.CellArchetype is Carpet_CellArchetype));
    }

    [Fact]
    public void A_carpet_ends_where_play_does()
    {
        var board = Begin("_ C _ _ _ _ _ _ _ _ _ _", """<CollectCells_Goal Targets="kinds/ice-carpet/kind 0"/>""");
        Assert.Contains("never in play: (0, 0), (11, 0)", Assert.Single(TakeErrors())); // the first column is border, the last one too many
        for (int hit = 0; hit < 2; hit++) board.Damage((1, 0), 1);
        // The cube at (1, 0) has floor on both sides, but (0, 0) is never in play. That leaves (1,
        // 0) and (2, 0).
        Assert.True(board.Goals[0].GetTargets().Single() is { TargetCount: 2, HiddenTargetCount: 0 });
    }

    [Fact]
    public void Ice_that_is_laid_over_ice_counts_the_older_as_collected()
    {
        var board = Begin("C _ C", """<CollectCells_Goal Targets="kinds/ice-carpet/kind 0"/>""");
        foreach (int x in new[] { 0, 0, 2, 2 }) board.Tiles[x, 0]!.Damage(1, board);
        Assert.True(board.TickUntilRest(false, 50));
        // Each cube lays ice on its own position and on the middle one, 4 in all. The middle is
        // covered twice, and the older ice there counts as collected.
        Assert.True(board.Goals[0].GetTargets().Single() is { TargetCount: 4, CurrentCount: 1, HiddenTargetCount: 0 });
    }

    [Fact]
    public void Ice_takes_its_piece_past_petals_and_leaves_them()
    {
        var board = Begin("Z\nP\nP\nZ");
        Assert.Equal(4, board.AllCells.Count(cell => cell.CellArchetype is Petal_CellArchetype));
        // The upper red falls from (0, 0) to (0, 2) and its ice with it, while all four petals
        // stay where they were.
        Assert.Equal([(0, 2), (0, 3)], board.AllCells.OfType<Ice_Cell>().Where(ice => ice.FrozenTile == board.Tiles[ice.BoardPosition]).Select(ice => ice.BoardPosition));
    }

    [Fact]
    public void Fog_and_ice_can_lie_over_any_part_of_a_larger_piece()
    {
        var board = Begin("_ N g\nB H b");
        var bush = board.Tiles[0, 1]!;
        // The bush is anchored at (0, 1) and covers two by two positions, so fog at (1, 0) and ice
        // at (1, 1) both lie over it, away from the anchor.
        Assert.All(board.AllCells.Where(cell => cell is BrainFog_Cell or Ice_Cell), cover => Assert.True(bush.IsHeldBy(cover)));
        Assert.Equal([(1, 0), (1, 1)], board.AllCells.Where(cell => cell is BrainFog_Cell or Ice_Cell).Select(cell => cell.BoardPosition));
    }

    [Fact]
    public void A_blast_carries_the_lawn_as_far_as_it_reaches()
    {
        var board = Begin("g S b y g");
        board.Damage((1, 0), 1);
        Assert.True(board.TickUntilRest(false, 50));
        // The bomb at x = 1 reaches two positions to the right and is cut off by the edge on the
        // left. The lawn must end at 3 and leave out x = 4.
        Assert.Equal([0, 1, 2, 3], board.AllCells.Where(cell => cell.CellArchetype is SpreadablePetal_CellArchetype).Select(cell => cell.Position.X));
    }

    [Fact]
    public void Each_group_of_donuts_has_a_shelf_that_blocks_its_places_until_it_is_empty()
    {
        var board = Begin("r g b\n1 1 2", """<CollectTiles_Goal Targets="kinds/donut-shelf/kind 3"/>""");
        // The second hit on (0, 1) finds its donut gone, so the count stays at 1. The shelf of
        // group 2 is empty after one hit and lets b fall, while group 1 still holds up r and g
        // until (1, 1) is hit.
        foreach (var (x, after, collected) in new[] { (0, "rgb/???", 1), (0, "rgb/???", 1), (2, "rg./??b", 2), (1, ".../rgb", 3) })
        {
            board.Damage((x, 1), 1);
            Assert.True(board.TickUntilRest(false, 50));
            Assert.Equal((after, collected), (Colours(board), board.Goals[0].GetTargets().Single().CurrentCount));
        }
    }

    [Fact]
    public void The_third_charge_strikes_what_the_goal_needs()
    {
        var board = Begin("r b A r g r", """<CollectColourTiles_Goal Targets="Red 9"/>""");
        for (int charge = 0; charge < 3; charge++)
        {
            Assert.Equal("rb?rgr", Colours(board));
            board.Damage((2, 0), 1);
            Assert.True(board.TickUntilRest(false, 50));
        }
        // The third charge uses up the bow and takes all three reds, leaving the pieces that the
        // goal doesn't ask for.
        Assert.Equal(".b..g.", Colours(board));
    }

    [Fact]
    public void A_tile_that_several_flights_aim_at_is_free_after_the_last()
    {
        var view = new SlowBoardView(RandomStream.FromSeed(1));
        var board = Begin("A X", """<CollectTiles_Goal Targets="kinds/box/kind 1"/>""", view);
        var box = board.Tiles[1, 0]!;
        // Three flights take one health each, so a box of 4 survives with 1 and its flags can be
        // checked after the last has landed.
        box.Health = 4;
        for (int charge = 0; charge < 3; charge++) board.Damage((0, 0), 1);
        // The view has to be stepped along with the board for the flights to end, so the ticks are
        // run by hand here.
        for (int tick = 0; tick < 200; tick++)
        {
            board.Tick();
            view.Step(board);
        }
        Assert.True(board.AtRest);
        Assert.True(box is { Health: 1, Frozen: false, Suspended: false, CanMatch: true });
    }

    [Fact]
    public void An_uncovered_bonus_sets_off_power_ups_but_leaves_obstacles_standing()
    {
        var board = Begin("P X\nW P");
        var box = board.Tiles[1, 0]!;
        box.Health = 9;
        int exploded = 0;
        board.BombExploded += (_, _, _) => exploded++;
        // The bonus covers all four positions and comes free with the last of the three petals, so
        // nothing may explode before that. The list is copied because damage removes cells from
        // the board.
        foreach (var petals in board.AllCells.Where(cell => cell.CellArchetype is Petal_CellArchetype).ToArray())
        {
            Assert.Equal(0, exploded);
            petals.Damage(1, board);
        }
        Assert.True(board.TickUntilRest(false, 100));
        // Three of the four positions give an explosion. The fourth is held by the box, whose
        // health of 9 lets it outlast the blasts.
        Assert.Equal((3, ".?/.."), (exploded, Colours(board)));
    }

    [Fact]
    public void A_large_cell_that_reaches_beyond_the_floor_is_refused() =>
        Assert.Contains("reaches beyond the floor", Assert.Throws<ContentException>(() => Begin("K g\nb y")).Message);

    /// <summary>The settled board; no new pieces come, and nothing has been shuffled.</summary>
    BoardState Begin(string picture, string goals = "", IBoardView? view = null)
    {
        // The text begins inside the opening tag of the level, so the attributes come first and
        // the '>' after them closes it.
        var level = Author($"""TurnCount="9" AvailableColourTiles="Red, Green"><Goals>{goals}</Goals>{Legend}<Board>{picture}</Board>""");
        level.PreventShufflePositions = [.. level.Tiles.Select(tile => tile.Position)];
        // The controller must not tick yet. Spawning is switched off first, or new pieces would
        // fill the gaps that the pictures expect.
        var board = new BoardController(level, view ?? new HiddenBoardView(), 1, tickUntilRest: false).BoardState;
        board.Spawning.SpawningEnabled = false;
        Assert.True(board.TickUntilRest(false, 100));
        return board;
    }

    static string Colours(BoardState board)
    {
        return string.Join('/', Enumerable.Range(0, board.Tiles.Height).Select(y =>
            string.Concat(Enumerable.Range(0, board.Tiles.Width).Select(x => Letter(x, y)))));

        char Letter(int x, int y)
        {
            if (board.Tiles[x, y] is { } tile) return TestBoard.LetterOf(tile);
            return board.Positioning.CellCanAcceptTile((x, y)) ? '.' : '#';
        }
    }
}
