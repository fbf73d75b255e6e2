/*
 * Plays sample levels with a bush, a curtain and a portal, and checks frame by frame that the
 * board's rules keep step with what is drawn. Each test loads its sample through Show, which also
 * refuses the player's input, then changes the board directly and steps until the awaited state
 * comes or a frame limit fails it. Settle ends each test, so the goal bar must agree with the
 * goals, too.
 */
namespace Lumavale.Match3.View;

/// <summary>Kinds whose rules wait for what the player sees.</summary>
public class ShownCellKindTests : ShownLevelTest
{
    [Fact]
    public void The_board_does_not_rest_before_the_petals_of_a_bush_lie()
    {
        Show("bush");
        var bush = Board.AllTiles.OfType<Bush_Tile>().First();
        var petals = Board.Goals[1].GetTargets().Single(); // this goal grows when petals are laid
        Board.Spawning.SpawningEnabled = false;
        bush.CollectablesRemaining = 1;
        foreach (var piece in Board.AllTiles) piece.Hold(this, TileHold.Frozen);
        bush.Damage(1, Board);
        for (int frame = 0; petals.TargetCount == 0; frame++)
        {
            // The target is 0 until petals are laid, so unrest is demanded on each frame before
            // that.
            Assert.True(!Board.AtRest && frame < 200);
            Step();
        }
        Settle();
    }

    [Fact]
    public void A_curtain_frees_its_pieces_when_the_last_piece_has_arrived_and_it_is_open()
    {
        Show("curtain");
        Board.Goals[0].GetTargets().Single().AddToTargetCount(1, removeFromHiddenCount: false); // the level goes on when both are open
        var curtain = Board.AllCells.OfType<Curtain_Cell>().First();
        var behind = Board.Tiles[curtain.BoardPosition]!;
        int opened = 0;
        EventManager.Listen<CurtainBreakEvent>((_, _) => opened++);
        for (int frame = 0; behind.IsHeldBy(curtain); frame++)
        {
            Assert.True(frame < 1500);
            // A destroyed curtain that still holds its piece must keep the board from rest. Before
            // that, rest is the cue to hit more pieces.
            if (curtain.State == CellState.Destroyed) Assert.False(Board.AtRest);
            else if (Board.AtRest)
            {
                // Blue pieces would open the other curtain.
                StandardColour_Tile[] pieces = [.. Board.AllTiles.OfType<StandardColour_Tile>().Where(piece => piece.Colour != TileColour.Blue)];
                foreach (var piece in pieces) piece.Damage(1, Board);
            }
            Step();
        }
        Assert.NotEqual(0, opened);
        Settle();
    }

    [Fact]
    public void A_piece_changes_sides_at_a_portal_only_while_it_cannot_be_seen()
    {
        Show("portal");
        var view = (TweenTransform_TileViewData)UI.GetTileViewData(Board.Tiles[0, 6]!)!;
        int passages = 0;
        Board.Damage((5, 1), 1);
        for (int frame = 0; frame < 60; frame++)
        {
            var before = view.Position;
            Step();
            // A fall within a column leaves X alone, so only a change of column counts as a
            // passage. The scale is read after the same step and must be 0 in the very frame of
            // the jump.
            if (view.Position.X == before.X) continue;
            Assert.Equal(0, view.Scale.X);
            passages++;
        }
        Assert.Equal(1, passages);
        Settle();
    }

    /// <summary>Nobody plays, so a board without moves is not shuffled.</summary>
    void Show(string sample)
    {
        Play(Assets.Load<Match3Level>("levels/samples/" + sample));
        UI.OnAllowInputPredicate.Add(() => false);
    }
}
