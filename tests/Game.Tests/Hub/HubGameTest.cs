using System.Numerics;
using Lumavale.Screens.Hub;
using Lumavale.Tests;

namespace Lumavale.Hub;

/// <summary>A player in the hub, with a finger and a back key.</summary>
public abstract class HubGameTest : PlayerGameTest
{
    protected static string? HubState => FSM_HubWorld.FSM.CurrentState?.Name;

    protected static UIPanelService Panels => Service.Get<UIPanelService>();

    /// <summary>The panel of the flights stays once it has been used, and is empty.</summary>
    protected static bool ShowsOnlyTheBars =>
        Panels.ActivePanels.Except([UIPanelIds.RewardFlyoutPanel]).ToHashSet().SetEquals([UIPanelIds.HubWorld, UIPanelIds.HubNavBar, UIPanelIds.Currency]);

    /// <summary>Steps until the main menu has run its popups and stands still.</summary>
    protected static void StepUntilIdle()
    {
        StepUntil(() => FSM_HubWorld.InMainMenu && !FSM_HubWorld.IsShowingHubWorldPopups, 2000);
        Step(45);
    }

    /// <summary>Touches the screen where the panel shows the object, whatever lies over it.</summary>
    protected static void Touch(PanelID panel, string name)
    {
        var target = Panels.GetPanel(panel).Object.FindDeep(name)!;
        Assert.True(IsOpen(panel) && target.IsActive, $"{panel} shows no {name}; open are {OpenPanels}");
        Touch(target);
    }

    /// <summary>Touches the object once the screens have come to rest, as a player would.</summary>
    protected static void Touch(SceneObject target)
    {
        StepUntil(() => UIEvents.TopAt(target.Rect!.WorldBounds.Center)?.Get<PressShield>() == null);
        Perform(Gestures.Click(Camera.Main!.ToScreen(target.Rect!.WorldBounds.Center)));
    }

    /// <summary>Both vectors are in units of the world; without a way it is a tap.</summary>
    protected static void Swipe(Vector2 from, Vector2 way) => Perform(Gestures.Drag(Camera.Main!.ToScreen(from), Camera.Main.ToScreen(from + way), frames: 8));

    /// <summary>Signs in, and shows that player's hub.</summary>
    protected static void ChangePlayer(string name)
    {
        Assert.True(SignIn(name));
        FSM_HubWorld.FSM.ChangeState(HubStates.SwitchUserAccount);
        StepUntil(() => HubState != HubStates.SwitchUserAccount);
    }

    protected static void PressBackKey()
    {
        Perform(Gestures.Hit(Key.Escape));
        Step(43);
    }
}
