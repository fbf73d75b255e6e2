using Lumavale.Match3;
using Lumavale.Screens.Hub;
using Lumavale.Screens.Level;

namespace Lumavale.LevelFlow;

public class PreGameTests : LevelFlowTest
{
    static Match3BoosterService Boosters => Service.Get<Match3BoosterService>();

    [Theory]
    [InlineData(4, false)]
    [InlineData(6, true)]
    public void A_power_up_is_chosen_once_it_is_open_and_closing_the_card_takes_the_choice_back(int level, bool isOpen)
    {
        Start(level, prepare: player => player.Inventory.Give(Match3BoosterService.BombBoosterId, 2));
        OpenPregame();
        Press("Bomb");
        Assert.Equal((isOpen, !isOpen), (Boosters.SingleBoosterIsLoaded("Bomb"), Button("Bomb").LockedTooltip.Object.IsActive));
        PressBackKey();
        StepUntilIdle();
        Assert.False(Boosters.HasLoadedSingleBoosters || IsOpen(Match3PanelIDs.PlayPanel));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_bought_for_an_empty_button_is_chosen(bool buys)
    {
        Start(level: 6, coins: 5000);
        OpenPregame();
        Press("Rocket");
        Assert.True(FSM_Match3.FSM.IsInState(Match3States.PurchaseBooster));
        if (buys) StepUntil(Match3.Match3Api.PurchaseBooster("Rocket", 3));
        FSM_Match3.FSM.ReturnToPreviousState();
        StepUntilOpen(Match3PanelIDs.PlayPanel);
        Assert.Equal(buys, Boosters.SingleBoosterIsLoaded("Rocket"));
    }

    [Fact]
    public void A_chosen_power_up_is_paid_with_the_first_move_and_one_that_is_free_for_a_time_is_not()
    {
        Start(level: 6, prepare: player =>
        {
            player.Inventory.Give(Match3BoosterService.BombBoosterId, 2);
            player.Inventory.Give(Match3BoosterService.RocketBoosterId, 2);
            player.Inventory.Give("infinite_rocket_4_hour", 1);
        });
        OpenPregame();
        Press("Bomb");
        Touch(Match3PanelIDs.PlayPanel, "Start");
        StepUntil(() => Match3.BoardController?.BoardState.AllTiles.OfType<Bomb_Tile>().Count() >= 2, 1000);
        Assert.Equal(2, Match3.Match3Api.GetBoosterCount("Bomb"));
        Move();
        Step(30);
        Assert.Equal((1, 2), (Match3.Match3Api.GetBoosterCount("Bomb"), Match3.Match3Api.GetBoosterCount("Rocket")));
    }

    [Fact]
    public void Who_loses_the_last_life_is_offered_more_in_the_hub()
    {
        Start(level: 6);
        while (Player.CoreData.QVLives.LifeCount > 1) Player.CoreData.QVLives.ConsumeLife();
        EnterLevel();
        Board.Level.PreventLosingAllLives = false;
        Lose();
        FSM_Match3.FSM.ChangeState(Match3States.RestartLevel);
        StepUntilOpen(Match3PanelIDs.OutOfLives);
        Assert.True(FSM_HubWorld.InMainMenu && !IsOpen(Match3PanelIDs.RetryPanel));
    }

    [Fact]
    public void Without_a_life_the_play_button_offers_lives_and_the_hub_waits_with_what_it_has_to_say()
    {
        Start(level: 6, coins: 0);
        while (Player.CoreData.QVLives.HasLives) Player.CoreData.QVLives.ConsumeLife();
        OpenPregame();
        int popups = 0;
        FSM_HubWorld.AddPopupStep(HubPopupStep.Survey, () => ++popups > 0);
        Touch(Match3PanelIDs.PlayPanel, "Start");
        StepUntilOpen(Match3PanelIDs.OutOfLives);
        Step(120);
        Assert.Equal((true, 0), (FSM_HubWorld.InMainMenu, popups));
        Touch(Match3PanelIDs.OutOfLives, "Refill");
        StepUntilOpen(UIPanelIds.StorePopup);
        Step(120);
        Assert.Equal(0, popups);
        PressBackKey();
        StepUntilIdle();
        Assert.Equal(1, popups);
    }

    static UI_M3_PreGame_BoosterBtn Button(string id) =>
        Panels.GetPanel(Match3PanelIDs.PlayPanel).Object.GetAllBelow<UI_M3_PreGame_BoosterBtn>().Single(button => button.BoosterID == id);

    static void Press(string id)
    {
        Button(id).Get<UIButton>()!.OnClick.Invoke();
        Step(30);
    }
}
