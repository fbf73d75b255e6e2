/*
 * Repeats or mistimes clicks and checks that the extra ones buy nothing, move nothing and answer
 * nothing. Most tests find a button's screen position once with MiddleOf and then click that
 * point, whatever lies there by then, which is how a late press reaches what is underneath. The
 * steps between clicks set the timing under test, so changing them changes what is tested.
 */
using System.Numerics;
using Lumavale.Match3;
using Lumavale.Outside;
using Lumavale.Screens.Level;

namespace Lumavale.LevelFlow;

/// <summary>A player who presses several times where once would do.</summary>
public sealed class HastyPressTests : LevelFlowTest
{
    /// <summary>On the card before this level, "Buy" lies over the button of another power-up.</summary>
    [Theory]
    [InlineData(1, 15)]
    [InlineData(100, 20)]
    [InlineData(100, 28)]
    public void Presses_on_buy_buy_only_what_the_popup_shows(int framesToAnswer, int framesBetween)
    {
        Start(level: 33, coins: 9000);
        OpenPregame();
        FSM_Match3.FSM.ChangeState(Match3States.PurchaseBooster, "Rocket");
        var buy = MiddleOf(StepUntilOpen(Match3PanelIDs.BoosterPurchase), "Buy");
        // A slow answer leaves the popup open during several presses; a quick one lets later
        // presses meet what is below.
        OutsideWorld.DelayFrames = framesToAnswer;
        for (int press = 0; press < 10; press++)
        {
            Perform(Gestures.Click(buy));
            Step(framesBetween - 4); // the click itself takes 4
        }
        Assert.Equal((3, 0), (Match3.Match3Api.GetBoosterCount("Rocket"), Match3.Match3Api.GetBoosterCount("Bomb")));
    }

    [Fact]
    public void A_second_press_on_buy_or_on_the_way_back_to_the_level_leaves_the_board_alone()
    {
        Start(level: 8, coins: 5000);
        EnterLevel();
        FSM_Match3.FSM.ChangeState(Match3States.PurchaseBooster, "Hammer");
        PressTwice(MiddleOf(StepUntilOpen(Match3PanelIDs.BoosterPurchase), "Buy"));
        // Had the second press reached the board, the Hammer would be used up or a turn counted.
        Assert.Equal(("Hammer", 0), (Service.Get<Match3BoosterService>().EnabledBooster, Match3.TurnsTaken));
        PressBackKey();

        Move();
        StepUntilPlayable();
        Touch(Match3PanelIDs.MainPanel, "Exit");
        var stay = MiddleOf(StepUntilOpen(Match3PanelIDs.ExitPanel), "Stay");
        // The cell of the board that lies under the "Stay" button.
        var below = Match3.BoardUI!.WorldPositionToBoard(Camera.Main!.ToWorld(stay));
        Board.BoardState.Tiles[below]?.DestroyTile(Board.BoardState);
        // A bomb can be set off by a tap, so a press that falls through costs a turn and can't go
        // unnoticed.
        Board.BoardState.Spawning.SpawnTile(new Bomb_Tile(BombType.Large, Assets.Load<Bomb_TileArchetype>("kinds/power-ups/kind"), below, 1));
        PressTwice(stay);
        // The one turn is that of Move above.
        Assert.Equal((1, true), (Match3.TurnsTaken, FSM_Match3.FSM.IsInState(Match3States.PlayLevel)));

        static void PressTwice(Vector2 point)
        {
            Perform(Gestures.Click(point));
            Step(14);
            Perform(Gestures.Click(point));
            Step(90);
        }
    }

    [Fact]
    public void Who_knows_the_way_is_in_the_level_after_two_presses_or_three()
    {
        Start(level: 8);
        OpenPregame();
        // The card is opened once just to learn where "Start" will be, because the presses below
        // come before it has settled.
        var start = MiddleOf(Panels.GetPanel(Match3PanelIDs.PlayPanel), "Start");
        PressBackKey();
        StepUntilIdle();
        Perform(Gestures.Click(MiddleOf(Panels.GetPanel(UIPanelIds.HubWorld), "Play")));
        for (int press = 0; press < 2; press++)
        {
            Step(18);
            Perform(Gestures.Click(start));
        }
        Step(30);
        // Either of the two presses on "Start" may be the one that counts.
        Assert.False(FSM_Match3.FSM.IsInState(Match3States.Match3Pregame));
    }

    /// <summary>The offer's buttons stand where the board has just been, as soon as the banner has gone.</summary>
    [Theory]
    [InlineData("Continue")]
    [InlineData("GiveUp")]
    public void A_press_on_the_board_is_no_answer_to_the_offer_that_comes_over_it(string button)
    {
        Start(level: 4, coins: 5000);
        EnterLevel();
        Lose();
        var popup = Panels.GetPanel<PNL_EORLose>(Match3PanelIDs.OutOfMovesPanel);
        StepUntil(() => popup.MainPanelContainer.IsActive);
        // Clicks just after the buttons appear, as a player would who still meant the board.
        Step(4);
        Perform(Gestures.Click(MiddleOf(popup, button)));
        Step(60);
        // The offer is still open, and the press did not reach the level's exit button either.
        Assert.True(FSM_Match3.FSM.IsInState(Match3States.OutOfMoves) && IsOpen(Match3PanelIDs.OutOfMovesPanel) && !IsOpen(Match3PanelIDs.ExitPanel));
    }

    /// <summary>As some touchpads send a tap.</summary>
    [Fact]
    public void A_click_whose_press_and_release_come_together_takes_a_booster_into_the_hand()
    {
        Start(level: 40, prepare: player => player.Inventory.Give("booster_hammer", 1));
        EnterLevel();
        Step(60);
        var hammer = MiddleOf(Panels.GetPanel(Match3PanelIDs.MainPanel), "Hammer");
        for (int attempt = 0; attempt < 8; attempt++)
        {
            // No frame passes between press and release, so input that only compares states frame
            // by frame would miss the click.
            Input.Press(hammer);
            Input.Release(hammer);
            Step(60);
            Assert.Equal("Hammer", Service.Get<Match3BoosterService>().EnabledBooster);
            // Empties the hand; otherwise the next check would pass even if its click were lost.
            PressBackKey();
            // One more frame each time shifts the click against anything that runs at a fixed
            // rhythm.
            Step(60 + attempt);
        }
    }

    static Vector2 MiddleOf(UIPanel panel, string name) => Camera.Main!.ToScreen(panel.Object.FindDeep(name)!.Rect!.WorldBounds.Center);
}
