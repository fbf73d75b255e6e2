using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.UI;

namespace Lumavale.Tests;

public class SquareTests : PlayerGameTest
{
    [Fact]
    public void The_button_leads_to_the_level_that_the_player_has_reached_and_whoever_has_lost_it_can_leave()
    {
        Start(level: 2);
        StepUntil(Wait.Until(() => Scenes.First<LevelButton>() != null).AsTask());
        Step();
        var (button, match3) = (Scenes.First<LevelButton>()!, Service.Get<GameSpecificMatch3Service>());
        Assert.Equal("Level 2", button.Object.GetBelow<TextLabel>()!.Text);

        button.Get<UIButton>()!.OnClick.Invoke();
        StepUntil(Wait.Until(() => match3.BoardUI?.MoveInputAllowed() == true).AsTask());
        Assert.Equal("levels/main/002", match3.BoardController!.Level.Key);

        FSM_Match3.FSM.ChangeState("EndOfRound");
        StepUntil(Wait.Until(() => Service.Get<UIPanelService>().ActivePanels.Contains(Match3PanelIDs.RetryPanel)).AsTask());
        Service.Get<UIPanelService>().GetPanel(Match3PanelIDs.RetryPanel).Object.FindDeep("Close")!.Get<UIButton>()!.OnClick.Invoke();
        StepUntil(Wait.Until(() => Scenes.First<LevelButton>() != null).AsTask());
        Step(60);
        Assert.Equal((false, 0), (match3.LevelActive, Service.Get<UIPanelService>().ActivePanels.Count));
    }
}
