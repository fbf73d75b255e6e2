namespace Lumavale.Meta;

/// <summary>The player's switch for notifications from outside the game.</summary>
public sealed class PushNotificationService : IServiceStandard
{
    const string PushNotificationsEnablePlayerPrefKey = "push_notifs";

    /// <summary>The device lets the game send any. A desktop asks for no permission.</summary>
    public bool AreNotificationPermissionsEnabled => true;

    public bool NotificationsEnabled
    {
        get => Preferences.GetInt(PushNotificationsEnablePlayerPrefKey, 1) != 0;
        set => Preferences.Set(PushNotificationsEnablePlayerPrefKey, value ? 1 : 0);
    }

    /// <summary>Where the device must be asked first, it takes as long as the player does.</summary>
    public Task TryToggleNotificationsEnabled(bool onOrOff)
    {
        if (AreNotificationPermissionsEnabled) NotificationsEnabled = onOrOff;
        return Task.CompletedTask;
    }

    public void InitEssentials() { }

    public void InitFinal() { }
}
