using Lumavale.Meta;

namespace Lumavale.UI;

/// <summary>The player's switch for notifications. The device must allow them, too, so a change can take time or fail.</summary>
/// <param name="ApplyCallback">Switches notifications on if they are off, and off if they are on.</param>
public readonly record struct NotificationToggle(Action ApplyCallback)
{
    public bool Value => Service.TryGet<PushNotificationService>() is { AreNotificationPermissionsEnabled: true, NotificationsEnabled: true };

    public void Toggle() => ApplyCallback();
}
