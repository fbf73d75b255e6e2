namespace Lumavale.Outside.Notifications;

/// <summary>The system's notifications, and the service through which a server can send some.</summary>
public interface INotificationCentre
{
    /// <summary>True when the player allows notifications.</summary>
    bool IsChannelEnabled { get; }

    IReadOnlyList<Notification> Scheduled { get; }

    /// <summary>The notification from which the player last opened the game.</summary>
    Notification? LastOpened { get; }

    void Initialise(string channelId, string name, string description);

    Task<bool> RequestPermission();

    /// <summary>This device's address for messages from a server. Fails when the service can't be reached.</summary>
    Task<string> GetMessagingToken();

    void Schedule(Notification notification);

    void CancelAll();
}
