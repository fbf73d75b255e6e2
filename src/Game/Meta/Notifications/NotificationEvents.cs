namespace Lumavale.Meta;

/// <summary>What the bus says about notifications.</summary>
public static class NotificationEvents
{
    /// <param name="notifId">The kind; it comes back when the player opens the game from it.</param>
    /// <param name="time">By the device's own clock, see <see cref="PushNotificationService.LocalNow"/>.</param>
    /// <param name="loc">One of these texts is picked.</param>
    /// <param name="priority">Lower ones are scheduled first.</param>
    public readonly record struct NotificationInfo(string notifId, DateTime time, LocStruct[] loc, int priority = 0, string? imageHttpUrl = null);

    /// <summary>The player is leaving: whoever has a reason to call them back adds it, at once.</summary>
    public readonly record struct NotificationBuilderRequest(List<NotificationInfo> notificationQueue)
    {
        public void Add(string notifId, DateTime localTime, LocID text) => notificationQueue.Add(new NotificationInfo(notifId, localTime, [text]));
    }

    public readonly record struct PushNotificationOpenedEvent(string pushNotificationId);
}
