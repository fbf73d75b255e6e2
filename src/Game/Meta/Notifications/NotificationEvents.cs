namespace Lumavale.Meta;

/// <summary>The events about notifications.</summary>
public static class NotificationEvents
{
    /// <param name="notifId">The kind of the notification. <see cref="PushNotificationOpenedEvent"/> reports it when the player opens the game from it.</param>
    /// <param name="time">In the device's local time, see <see cref="PushNotificationService.LocalNow"/>.</param>
    /// <param name="loc">One of these texts is picked.</param>
    /// <param name="priority">Lower ones are scheduled first.</param>
    public readonly record struct NotificationInfo(string notifId, DateTime time, LocStruct[] loc, int priority = 0, string? imageHttpUrl = null);

    /// <summary>Fired when the player leaves the game. Listeners add their notifications at once, within the event.</summary>
    public readonly record struct NotificationBuilderRequest(List<NotificationInfo> notificationQueue)
    {
        public void Add(string notifId, DateTime localTime, LocID text) => notificationQueue.Add(new NotificationInfo(notifId, localTime, [text]));
    }

    public readonly record struct PushNotificationOpenedEvent(string pushNotificationId);
}
