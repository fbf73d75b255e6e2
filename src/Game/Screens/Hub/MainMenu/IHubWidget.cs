namespace Lumavale.Screens.Hub;

/// <summary>Something that a feature has put on the hub's main screen, such as the button of an event.</summary>
public interface IHubWidget
{
    /// <summary>
    /// Runs each time the screen is shown, when a timed event starts, ends or has had its turn, and after a prize. Also while the widget's object is
    /// off: the widget switches itself on or off.
    /// </summary>
    void RefreshEventState();
}
