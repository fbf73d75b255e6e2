namespace Lumavale.Events;

/// <summary>A theme's button on the hub. Its <see cref="UI_EventButtonLoader"/> calls these members.</summary>
public interface IRemoteEventButton
{
    void RefreshButtonEventState();

    bool ShowEventButton { get; }

    /// <summary>Runs once, before anything else.</summary>
    void Initialise();
}
