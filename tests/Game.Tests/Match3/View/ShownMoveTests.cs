/*
 * Puts two things into the same few frames of a running level, such as a swap and a tap or a hit
 * and a swap, and checks that neither is lost, counted twice or waited for without end. Most tests
 * play the small board in Level and reach its pieces by column and row, counted from 0 at the top
 * left. They act on Board or UI without a step in between, then step on and compare.
 */
namespace Lumavale.Match3.View;

/// <summary>What comes too quickly, or a second time, in a level on the screen.</summary>
public sealed class ShownMoveTests : ShownLevelTest
{
    /// <summary>
    /// Play puts this text straight after the element's name, so it begins with attributes and
    /// closes the opening tag itself.
    /// </summary>
    const string Level = """
        TurnCount="1" AvailableColourTiles="Red, Green, Blue, Yellow, Pink"><Goals><CollectColourTiles_Goal Targets="Pink 99"/></Goals>
        <Legend>
          <Item Key="X" Value="kinds/power-ups/bomb"/>
          <Item Key="L" Value="kinds/lock/lock-3, kinds/colours/red"/>
          <Item Key="B" Value="kinds/box/box-1"/>
        </Legend>
        <Board>
          g p p b g X
          b g b p b g
          L b g b g B
        </Board>
        """;

    [Fact]
    public void A_tap_that_waits_for_the_last_move_is_no_free_move()
    {
        Play(Level);
        var bomb = (Bomb_Tile)Board.Tiles[5, 0]!;
        // The pink piece at (3, 1) moves up beside those at (1, 0) and (2, 0). This match spends
        // the only turn, so the tap that waits behind it finds 0 turns left and must not set off
        // the bomb.
        UI.SetPendingSwap(Board.Tiles[3, 1]!, (3, 0));
        UI.SetPendingTap(bomb.Position);
        StepUntil(Wait.Until(() => !UI.HasPendingTap).AsTask());
        Assert.Equal((0, false), (Match3.BoardController!.TurnsRemaining, bomb.Exploded));
    }

    [Fact]
    public void What_is_on_its_way_to_a_goal_counts_once_when_a_lost_level_goes_on()
    {
        Play(Level);
        UI.OnAllowInputPredicate.Add(() => false); // the board ticks on and never waits for a move
        foreach (int x in new[] { 1, 2 }) Board.Damage((x, 0), 1);
        Step(2);
        Assert.True(Effects.GoalFlyoutActive);
        // The event comes while both pink pieces are still in flight. A piece counted twice or
        // dropped would leave the bar and the goal apart in Settle.
        EventManager.Fire(this, new LevelStartedEvent(IsNewLevel: false));
        Settle(); // also compares the goal bar with the goals
    }

    [Fact]
    public void A_piece_that_leaves_for_its_goal_as_it_is_swapped_keeps_nobody_waiting()
    {
        Play(Level);
        var pink = Board.Tiles[2, 0]!;
        UI.SetPendingSwap(pink, (3, 0));
        pink.Damage(1, Board);
        Settle();
    }

    [Fact]
    public void A_level_can_be_left_while_a_butterfly_takes_off()
    {
        Play(Assets.Load<Match3Level>("levels/samples/butterfly"));
        var butterfly = Board.AllTiles.First(tile => tile is Butterfly_Tile);
        butterfly.DestroyTile(Board);
        Step();
        // Makes sure that the level really ends during the flight.
        Assert.True(((SceneObject_TileViewData)UI.GetTileViewData(butterfly)!).FliesToGoal);
        StepUntil(Match3.EndLevel());
        Step(60);
    }

    [Fact]
    public void A_piece_that_falls_as_it_appears_is_first_seen_where_it_was_put()
    {
        Play(Level);
        Board.Spawning.SpawningEnabled = false;
        UI.OnAllowInputPredicate.Add(() => false);
        // Empties all three cells of the column, so that the bomb put at its top has room to fall
        // at once.
        for (int y = 0; y < 3; y++) Board.Clear(Board.Tiles[1, y]!);
        var bomb = Assets.Load<TileFactory>("kinds/power-ups/bomb").CreateTile((1, 0), Board);
        bomb.PreventFallSpawn = true;
        Board.PlaceTile(bomb);
        while (UI.GetTileViewData(bomb) == null) Step();
        Assert.Equal(0, ((SceneObject_TileViewData)UI.GetTileViewData(bomb)!).SceneObject!.LocalPosition.Y, .2f);
    }

    [Fact]
    public void A_lock_that_is_hit_twice_at_once_waits_for_no_stage_that_it_has_passed()
    {
        Play(Level);
        Board.Damage((0, 2), 1);
        Board.Damage((0, 2), 1);
        // As long as the mailbox test in ShownTileKindsTests waits for the error about an
        // animation that does not end, so a wait for a passed stage would have been reported by
        // now.
        Step(20 * 60);
        Assert.Empty(TakeErrors());
    }

    [Fact]
    public void A_new_piece_shows_nothing_of_what_happened_to_the_one_before()
    {
        Play(Level);
        var box = Board.Tiles[5, 2]!;
        string[] parts = ShownPartsOf(box);
        // Spoils the old box's object on purpose. If the next box took it over as it is, the
        // hidden parts would be missing from its names, as GetAllBelow leaves out inactive objects
        // unless asked.
        foreach (var part in ObjectOf(box).Children) part.SetActive(false);
        box.Damage(1, Board);
        Settle();

        Board.Clear(Board.Tiles[5, 2]!);
        var next = Assets.Load<TileFactory>("kinds/box/box-1").CreateTile((5, 2), Board);
        Board.PlaceTile(next);
        Settle();
        Assert.Equal(parts, ShownPartsOf(next));

        static SceneObject ObjectOf(Tile tile) => ((SceneObject_TileViewData)UI.GetTileViewData(tile)!).SceneObject!;

        static string[] ShownPartsOf(Tile tile) => [.. ObjectOf(tile).GetAllBelow<Sprite>().Select(sprite => sprite.Name)];
    }
}
