/*
 * Plays from the hub into levels and back with Enter, Space and Escape, and checks that neither
 * Enter nor Space accepts a paid offer. Hit presses a key and lets 70 frames pass; the test of
 * quick presses performs the gesture directly to choose its own gap.
 */
using Lumavale.Screens.Hub;

namespace Lumavale.LevelFlow;

/// <summary>A player who leaves the mouse alone, except for the moves.</summary>
public sealed class KeyboardTests : LevelFlowTest
{
    [Fact]
    public void Keys_lead_from_the_hub_into_a_level_through_its_cards_and_back_but_never_pay()
    {
        Start(level: 8, coins: 5000);
        StepUntilIdle();
        Hit(Key.Enter);
        Assert.True(IsOpen(Match3PanelIDs.PlayPanel));
        Hit(Key.Space);
        Win();
        // Alternates both keys through whatever cards follow a win; the limit of 40 ends the loop
        // if one of them doesn't react.
        for (int press = 0; press < 40 && !FSM_HubWorld.InMainMenu; press++) Hit(press % 2 == 0 ? Key.Space : Key.Enter);
        StepUntilIdle();
        Assert.Equal(9, Player.CurrentMatch3Level);

        Hit(Key.Enter);
        Hit(Key.Enter);
        Lose();
        StepUntilOpen(Match3PanelIDs.OutOfMovesPanel);
        // The offer ignores input that comes too early, so without this wait the keys would prove
        // nothing.
        Step(200);
        int coins = Player.Currency.Coins;
        Hit(Key.Enter);
        Hit(Key.Space);
        Assert.Equal((coins, true), (Player.Currency.Coins, FSM_Match3.FSM.IsInState(Match3States.OutOfMoves)));
        // Escape declines the offer, then leaves the retry card.
        Hit(Key.Escape);
        Assert.True(IsOpen(Match3PanelIDs.RetryPanel));
        Hit(Key.Escape);
        StepUntilIdle();
    }

    [Theory]
    [InlineData(6)]
    [InlineData(15)]
    [InlineData(24)]
    public void Who_knows_the_way_need_not_wait_for_the_card_to_open(int framesBetween)
    {
        Start(level: 8);
        StepUntilIdle();
        Perform(Gestures.Hit(Key.Enter));
        Step(framesBetween);
        Perform(Gestures.Hit(Key.Enter));
        StepUntil(() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel), 600);
    }

    static void Hit(Key key)
    {
        Perform(Gestures.Hit(key));
        Step(70);
    }
}
