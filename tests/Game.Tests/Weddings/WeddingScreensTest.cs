using Lumavale.Hub;
using Lumavale.Meta;
using Lumavale.Screens.Hub;

namespace Lumavale.Weddings;

/// <summary>A finger on the task list, and on all that follows a task.</summary>
public abstract class WeddingScreensTest : HubGameTest
{
    protected static TaskService Tasks => Service.Get<TaskService>();
    protected static EnvironmentService Venues => Service.Get<EnvironmentService>();
    protected static List<UI_TaskCard> Cards => Panels.GetPanel(UIPanelIds.TaskList).Object.GetAllBelow<UI_TaskCard>();

    /// <summary>With a finger, in its middle.</summary>
    protected static void Tap(SceneObject target) => Perform(Gestures.Click(Camera.Main!.ToScreen(target.Rect!.WorldBounds.Center), pointer: 1));

    protected static void StepUntilAtRest()
    {
        StepUntil(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups);
        Step(240);
        Assert.True(IsOpen(UIPanelIds.HubWorld) && IsOpen(UIPanelIds.HubNavBar) && IsOpen(UIPanelIds.Currency) && Panels.GetPanel(UIPanelIds.HubWorld).GetInteractable());
        Assert.False(UIEvents.IsBlocked || IsOpen(UIPanelIds.PurchaseBlocker) || IsOpen(UIPanelIds.Narrative) || IsOpen(UIPanelIds.TapToSkip));
    }

    protected static void OpenList()
    {
        Tap(FSM_HubWorld.MainMenuPanel.TaskButtonContainer);
        StepUntilOpen(UIPanelIds.TaskList);
    }

    /// <summary>Buys the first task, and taps through the talk that follows. True when the player was told of a failure.</summary>
    protected bool BuyFirst()
    {
        Tap(Cards[0].CostButton.Object);
        StepUntil(() => HubState != HubStates.TaskList);
        StepUntil(() => HubState != HubStates.PlaceTaskDecoration || IsOpen(UIPanelIds.Error));
        bool hasFailed = IsOpen(UIPanelIds.Error);
        if (hasFailed) CloseError();
        if (HubState == HubStates.Narrative) TapUntil(UIPanelIds.Narrative, () => HubState != HubStates.Narrative);
        Step(5 * 60);
        return hasFailed;
    }

    protected void CloseError()
    {
        Tap(StepUntilOpen(UIPanelIds.Error).Object.GetAllBelow<UIButton>().Single().Object);
        Assert.NotEmpty(TakeErrors());
    }

    protected static void TapUntil(PanelID panel, Func<bool> isDone)
    {
        var screen = StepUntilOpen(panel).Object;
        for (int taps = 0; !isDone(); taps++)
        {
            Assert.True(taps < 30, $"{panel} does not go on");
            if (IsOpen(panel)) Tap(screen);
            Step(25);
        }
    }
}
