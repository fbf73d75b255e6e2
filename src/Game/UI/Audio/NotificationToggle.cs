using Lumavale.Meta;

namespace Lumavale.UI;

/// <summary>The switch of the notifications: the device has a word in it, too, so a change may take its time or come to nothing.</summary>
public readonly record struct NotificationToggle(Action ApplyCallback)
{
    public bool Value => Service.TryGet<PushNotificationService>() is { AreNotificationPermissionsEnabled: true, NotificationsEnabled: true };

    public void Toggle() => ApplyCallback();
}
