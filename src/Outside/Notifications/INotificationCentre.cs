namespace Lumavale.Outside.Notifications;

/// <summary>The system's notifications, and the service through which a server can send some.</summary>
public interface INotificationCentre
{
    /// <summary>The player lets the game send any.</summary>
    bool IsChannelEnabled { get; }

    IReadOnlyList<Notification> Scheduled { get; }

    /// <summary>The last one that the player has opened the game from.</summary>
    Notification? LastOpened { get; }

    void Initialise(string channelId, string name, string description);

    Task<bool> RequestPermission();

    /// <summary>This device's address for messages from a server. Fails when the service can't be reached.</summary>
    Task<string> GetMessagingToken();

    void Schedule(Notification notification);

    void CancelAll();
}
