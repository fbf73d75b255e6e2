/*
 * Drives kinds of pieces whose animations decide when a hit is counted, a piece leaves or a turn
 * is taken. The tests hit pieces directly on the board, often several times before the next step,
 * and then compare three things: the state of the piece, the count of the goal and the number that
 * the goal bar shows. Where a rule has to wait for a look, a test checks the values once during
 * the wait and again after Settle or a long run of steps.
 */
namespace Lumavale.Match3.View;

/// <summary>Kinds whose rules wait for their looks, or whose looks count for the goal bar themselves.</summary>
public class ShownTileKindsTests : ShownLevelTest
{
    /// <summary>All hits of a round come in one frame, so that each animation is asked for again while it runs.</summary>
    [Fact]
    public void Hits_that_come_all_at_once_are_shown_to_their_end_and_counted()
    {
        foreach (string sample in new[] { "electric-wall", "firework-box", "appetizers", "dove", "mixing-pot", "picnic-basket", "turn-case", "juice-box", "lantern", "lantern-single" })
        {
            Play(Assets.Load<Match3Level>("levels/samples/" + sample));
            var goal = Board.Goals[0].GetTargets().First();
            // Forty more to collect keep the goal from being reached during the two rounds. The
            // bar is told separately, in the next line.
            goal.AddToTargetCount(40, false);
            UI.GoalUI!.RefreshTargetCount(goal);
            for (int round = 0; round < 2; round++)
            {
                // No step lies between these seven hits and the one on the coloured pieces, so all
                // eight passes fall into one frame.
                for (int hit = 0; hit < 7; hit++) HitAll(tile => tile is not (StandardColour_Tile or Bomb_Tile));
                HitAll(tile => tile is StandardColour_Tile);
                Settle();
            }
            Assert.True(goal.CurrentCount > 0, sample);
        }

        static void HitAll(Func<Tile, bool> which)
        {
            // Distinct gives a piece that is listed more than once a single hit in each pass. The
            // array is a snapshot, so that damage can change the board while the loop runs.
            foreach (var tile in Board.AllTiles.Where(which).Distinct().ToArray()) Board.Damage(tile.Position, 1);
        }
    }

    [Fact]
    public void A_piece_that_two_goals_want_is_shown_as_counted_by_both()
    {
        foreach (string sample in new[] { "coloured-box", "dove", "juice-box", "light-bulbs", "hidden-collectable", "wildcard" })
        {
            var level = Assets.Load<Match3Level>("levels/samples/" + sample).Clone();
            // Doubles each goal, so that a sample with one goal gets two that want the same
            // pieces. The list is replaced on a clone, which leaves the loaded level with its own.
            level.Goals = [.. level.Goals, .. level.Goals.Select(goal => goal!.Clone())];
            Play(level);
            UI.OnAllowInputPredicate.Add(() => false); // so that the board is not shuffled between the rounds
            for (int round = 0; round < 4; round++)
            {
                foreach (var tile in Board.AllTiles.Distinct().ToArray()) Board.Damage(tile.Position, 1);
                Step(30);
            }
            Settle();
            Assert.True(Match3.BoardController!.Goals.All(goal => goal.GetTargets()[0].CurrentCount > 0), sample);
        }
    }

    [Fact]
    public void A_look_that_never_lets_the_icon_go_does_not_keep_the_number_behind()
    {
        Play(Assets.Load<Match3Level>("levels/samples/mailbox"));
        var mailbox = Board.AllTiles.First(tile => tile.TileArchetype is Mailbox_TileArchetype);
        var goal = Board.Goals[0].GetTargets()[0];
        ((Mailbox_TileViewData)UI.GetTileViewData(mailbox)!).Animator!.Enabled = false;
        mailbox.Damage(1, Board);
        Step(60);
        // With its animator off, the mailbox never lets the icon go: after 60 frames the goal has
        // counted 1 and the bar still shows 0. Within the next 1200 frames the bar must catch up
        // by itself, and exactly one error must tell of the animation.
        Assert.Equal((1, 0), (goal.CurrentCount, UI.GoalUI!.GetDisplayedCount(goal)));
        Step(20 * 60);
        Assert.Equal(1, UI.GoalUI.GetDisplayedCount(goal));
        Assert.Contains("does not end", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void A_cake_that_is_hit_in_the_frame_of_its_arrival_leaves_the_screen()
    {
        Play(Assets.Load<Match3Level>("levels/samples/picnic-basket"));
        var old = Board.AllTiles.First(tile => tile is StandardColour_Tile);
        var cake = Assets.Load<TileFactory>("kinds/cake/cake").CreateTile(old.Position, Board);
        old.Remove();
        Board.PlaceTile(cake);
        // Landing and damage come without a step between them, so the hit meets an arrival
        // animation that has only just been asked for.
        cake.RunAnimation(new(BoardAnimations.TileLanded, cake), null, Board);
        cake.Damage(1, Board);
        Step(120);
        Assert.True(cake.Removed);
    }

    [Fact]
    public void A_clock_shows_its_count_and_takes_its_moves_when_it_has_flown()
    {
        Play(Assets.Load<Match3Level>("levels/samples/turn-bomb"));
        var clock = Board.AllTiles.OfType<TurnBomb_Tile>().MinBy(tile => tile.RemainingTurns)!;
        var number = ((SceneObject_TileViewData)UI.GetTileViewData(clock)!).SceneObject!.GetBelow<TextLabel>()!;
        int moves = Match3.BoardController!.TurnsRemaining;
        foreach (string shown in new[] { "2", "1", "0" })
        {
            // Lets the board do what follows a turn without a move being made, so TurnsRemaining
            // changes only through the clock.
            Board.QueueOnTurnCallbacks = true;
            Step(20);
            // The label must have counted down after 20 frames, while the turns are still those
            // from the start, even at 0. The clock takes its three turns only later, during the
            // last Settle.
            Assert.Equal((shown, moves), (number.Text, Match3.BoardController.TurnsRemaining));
            Settle();
        }
        Assert.Equal((true, moves - 3), (clock.Removed, Match3.BoardController.TurnsRemaining));
    }

    [Fact]
    public void A_wildcards_match_waits_until_its_colour_is_seen()
    {
        Play(Assets.Load<Match3Level>("levels/samples/wildcard"));
        var pearl = (StandardColour_Tile)Board.Tiles[3, 4]!;
        var red = Board.Tiles[1, 4]!;
        UI.SetPendingSwap(pearl, (4, 4));
        StepUntil(Wait.Until(() => pearl.Colour != TileColour.Wildcard).AsTask());
        Step(20);
        // Twenty frames after the pearl has become red, the red piece is held frozen but not yet
        // removed: the match is known and still waits for the colour to be seen.
        Assert.Equal((TileColour.Red, TileState.AtRest, true), (pearl.Colour, red.State, red.Frozen));
        Settle();
        Assert.True(red.Removed);
    }
}
