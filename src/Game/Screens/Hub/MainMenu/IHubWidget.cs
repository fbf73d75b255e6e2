namespace Lumavale.Screens.Hub;

/// <summary>Something that a feature has put on the hub's main screen, such as the button of an event.</summary>
public interface IHubWidget
{
    /// <summary>
    /// Brings the widget up to date, and switches its object on or off. Runs each time the screen is shown, after each refresh of the timed events,
    /// and after a prize; also while the object is off.
    /// </summary>
    void RefreshEventState();
}
