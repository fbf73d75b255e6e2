using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3.View;
using Lumavale.Outside;
using Lumavale.UI;

namespace Lumavale.Tests;

public class ProgressTests : PlayerGameTest
{
    [Fact]
    public void A_level_costs_a_life_until_it_is_won_and_then_pays_once()
    {
        BeginLevel();
        StepUntil(() => Stored(player => player.Core.Attempts) == 1);
        Stop();

        BeginLevel();
        Assert.Equal(4, Player.CoreData.QVLives.LifeCount);
        OutsideWorld.Fail(Fault.LostAfter, on: "CompleteLevel");
        Service.Get<GameSpecificMatch3Service>().AutoWin = true;
        StepUntil(() => FSM_Match3.FSM.IsInState("Rewards"));
        TakeErrors();
        Restart();
        Assert.Equal((2, 1800, 1, 4), (Player.CurrentMatch3Level, Player.Currency.Coins, Player.Currency.Stars, Player.CoreData.QVLives.LifeCount));
    }

    static void BeginLevel()
    {
        Start();
        StepUntilOpen(UIPanelIds.StartScreen);
        GameFSM.FSM.ChangeState("HubWorld");
        FSM_Match3.StartLevel();
        Service.Get<AutoplayService>().StartAutoplay();
    }
}
