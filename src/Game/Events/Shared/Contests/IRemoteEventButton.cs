namespace Lumavale.Events;

/// <summary>A theme's button on the hub, as its <see cref="UI_EventButtonLoader"/> drives it.</summary>
public interface IRemoteEventButton
{
    void RefreshButtonEventState();

    bool ShowEventButton { get; }

    /// <summary>Runs once, before anything else.</summary>
    void Initialise();
}
