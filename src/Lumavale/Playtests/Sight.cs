using System.Numerics;
using Lumavale.Backend;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;
using Lumavale.Screens.Hub;
using Lumavale.Tutorial;
using Lumavale.UI;

namespace Lumavale.Playtests;

/// <summary>
/// What a player can tell from the screen, besides its buttons (<see cref="Touchable"/>). <see cref="OpenScreens"/> needs a game that has started;
/// <see cref="GestureOf"/> and <see cref="PointOf"/> need a board. All else can be used at any time.
/// </summary>
public static class Sight
{
    static readonly PanelID[] bars = [UIPanelIds.HubWorld, UIPanelIds.HubNavBar, UIPanelIds.Currency];

    public static bool HasStarted => GameFrameworkBootstrapper.FrameworkInitialised && ServerService.UserLoggedIn;

    public static IFTUEStep? TutorialStep => HasStarted ? Service.TryGet<IFTUEService>()?.ActiveStep : null;

    /// <summary>True when the main menu has nothing more to say, nothing lies over its bars, and no gift waits to be opened.</summary>
    public static bool IsHubAtRest
    {
        get
        {
            if (!HasStarted || !FSM_HubWorld.InMainMenu || FSM_HubWorld.IsShowingHubWorldPopups) return false;
            var panels = UIPanel.UIPanelService.ActivePanels;
            if (!bars.All(panels.Contains)) return false;
            if (panels.Any(panel => UIPanel.UIPanelService.GetPanel(panel) is PNL_GiftBoxOpen)) return false;
            return PNL_Currency.Instance.Object.GetAllBelow<UIButton>().Exists(button => Touchable.Of(button.Object) != null);
        }
    }

    /// <summary>The panels that lie over the hub.</summary>
    public static IEnumerable<UIPanel> OpenScreens =>
        UIPanel.UIPanelService.ActivePanels.Except(bars).Select(UIPanel.UIPanelService.GetPanel).OfType<UIPanel>();

    /// <summary>Null outside a level.</summary>
    public static BoardController? Board => HasStarted ? Service.Get<Match3Service>().BoardController : null;

    public static bool IsInLevel => HasStarted && FSM_Match3.InMatch3 && FSM_Match3.FSM.IsInState(Match3States.PlayLevel);

    /// <summary>The board, when it waits for a move and no screen lies over it; else null.</summary>
    public static BoardController? WaitingBoard
    {
        get
        {
            if (!IsInLevel) return null;
            var service = Service.Get<Match3Service>();
            if (service is not { BoardController: { BoardState.AtRest: true } board, BoardUI: { HasPendingTap: false } view }) return null;
            if (!view.MoveInputAllowed() || !view.AllViewsFinishedAnimating()) return null;
            // A booster in the player's hand is not active yet.
            return Service.Get<Match3BoosterService>().BoosterIsActive ? null : board;
        }
    }

    /// <summary>What the tutorial asks for: the gesture that its hand shows, or a tap anywhere. Null when it asks for nothing.</summary>
    public static IEnumerable<int>? AskedGesture
    {
        get
        {
            if (TutorialStep is not { } step || Camera.Main is not { } camera) return null;
            var hand = PNL_FTUEDarkenator.Instance.HandFTUE;
            var place = hand.Object.Position;
            var tip = camera.ToScreen(place);
            if (hand.Shown == FTUEHand.Gesture.Tap) return Gestures.Click(tip);
            if (hand.Shown != FTUEHand.Gesture.None) return Swap(tip, camera.ToScreen(place + hand.Way));
            return step is WaitTap_FTUEStep ? Gestures.Click(Display.Size / 2) : null;
        }
    }

    /// <summary>The states and the open panels, for a report.</summary>
    public static string Where
    {
        get
        {
            if (!HasStarted) return "while the game starts";
            var state = GameFSM.FSM.CurrentState;
            string tutorial = TutorialStep is { } step ? $", tutorial at {step}" : "";
            return $"level {ServerService.User.CurrentMatch3Level}, {state?.Name}/{(state as StateMachine)?.CurrentState?.Name}{tutorial}, "
                + $"showing {string.Join(' ', UIPanel.UIPanelService.ActivePanels)}";
        }
    }

    /// <summary>The gesture that makes a move on the board; null while the interface covers one of its cells.</summary>
    public static IEnumerable<int>? GestureOf(AIMove move)
    {
        if (PointOf(move.TileA) is not { } from) return null;
        // With taps, the first one only chooses the piece, and the second sets it off.
        if (move.Type == AIMove.MoveType.TapTile) return ChoosesByTaps ? Swap(from, from) : Gestures.Click(from);
        return PointOf(move.TileB) is { } to ? Swap(from, to) : null;
    }

    /// <summary>The pixel in the middle of a cell; null while it is covered or out of sight.</summary>
    public static Vector2? PointOf(BoardPosition cell)
    {
        var camera = Camera.Main!;
        var place = Service.Get<Match3Service>().BoardUI!.BoardToWorldPosition(cell);
        return camera.View.Contains(place) && UIEvents.TopAt(place) == null ? camera.ToScreen(place) : null;
    }

    /// <summary>True when the player has chosen, in the level's settings, to swap by taps.</summary>
    static bool ChoosesByTaps => Service.Get<Match3Service>().BoardUI?.ControlScheme == ControlScheme.Tap;

    /// <summary>Swaps two cells. With taps, the first one lets go of a cell that is still chosen.</summary>
    static IEnumerable<int> Swap(Vector2 from, Vector2 to)
    {
        if (!ChoosesByTaps) return Gestures.Drag(from, to);
        var chosen = Service.Get<Match3Service>().BoardUI!.SelectedCell is { } cell ? PointOf(cell) : null;
        return new[] { chosen, from, to }.OfType<Vector2>().SelectMany(point => Gestures.Click(point));
    }
}
