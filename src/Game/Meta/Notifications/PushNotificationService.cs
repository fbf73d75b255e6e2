using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Outside.Notifications;
using Lumavale.Services;

namespace Lumavale.Meta;

/// <summary>
/// Calls the player back with notifications. They are scheduled anew each time the game loses the focus, so they tell what was true when the player
/// left. <c>PushNotificationService.Schedule.cs</c> makes the schedule.
/// </summary>
[NotPatchable]
[DependsOn(typeof(ServerService), typeof(FirebaseMessagingService))]
public sealed partial class PushNotificationService : IServiceStandard, IServiceLoadingMessage
{
    const string AndroidLocalNotificationChannelId = "local-channel", PushNotificationsEnablePlayerPrefKey = "push_notifs";
    const string Name = nameof(PushNotificationService);

    bool startupCheckComplete;

    public string EssentialsLoadingMessage => "Registering Push Notifications";

    /// <summary>The player's own switch in the settings.</summary>
    public bool NotificationsEnabled
    {
        get => Preferences.GetInt(PushNotificationsEnablePlayerPrefKey, 1) != 0;
        set => Preferences.Set(PushNotificationsEnablePlayerPrefKey, value ? 1 : 0);
    }

    public bool AreNotificationPermissionsEnabled => Centre.IsChannelEnabled;

    /// <summary>The system doesn't tell whether it has asked, only whether notifications are allowed.</summary>
    public bool HasRequestedNotificationPermissions => Centre.IsChannelEnabled;

    /// <summary>The kind of the notification from which the game was opened; "" when the player has come back without one.</summary>
    public string OpenedPushNotificationID { get; private set; } = "";

    public int LastPushNotificationIdentifer { get; private set; }

    static INotificationCentre Centre => LocalNotificationCentre.Current;

    public void InitEssentials() { }

    public void InitFinal()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        EventManager.Listen<GameStartupCompleteEvent>(() =>
        {
            SetupNotificationsPermissions();
            CheckOnOpenNotification(_initialLaunch: true);
            startupCheckComplete = true;
            PredownloadEmbeddedNotificationImages().Forget(Name);
        });
        App.FocusChanged += hasFocus =>
        {
            if (!ServerService.Ready || !ServerService.UserLoggedIn || !QVServerSettings.SettingsLoaded) return;
            if (hasFocus) CheckOnOpenNotification(_initialLaunch: false);
            else UpdateScheduledNotifications();
        };
    }

    /// <summary>Waits until it is known whether a notification has started the game.</summary>
    public async Task WaitStartup()
    {
        while (!startupCheckComplete) await Wait.NextFrame();
    }

    /// <summary>Switches notifications on or off. Without the system's permission, switching on only asks for it.</summary>
    public Task TryToggleNotificationsEnabled(bool _onOrOff)
    {
        if (!AreNotificationPermissionsEnabled) return _onOrOff ? RegisterPushNotifications() : Task.CompletedTask;
        NotificationsEnabled = _onOrOff;
        if (!_onOrOff) ClearAllScheduledNotifications();
        return Task.CompletedTask;
    }

    public void SetupNotificationsPermissions() => RegisterPushNotifications().Forget(Name);

    public async Task RegisterPushNotifications()
    {
        try
        {
            Centre.Initialise(AndroidLocalNotificationChannelId, "Local channel", "Local notifications");
            if (await Centre.RequestPermission() && Service.Get<FirebaseMessagingService>().DeviceToken is { Length: > 0 } token)
                await ServerService.Server.Authentication.RegisterPushNotifcations(token);
            await Wait.NextFrame();
            // Reports the player's answer to the system's question, again at each start.
            UIButtonClickedEvent.Fire(this, "PushNotifications", Centre.IsChannelEnabled ? "Allow" : "Don't Allow");
        }
        catch (Exception error) { EngineLog.Error($"Failed to initialise push notifications: {error}"); }
    }

    public void CheckOnOpenNotification(bool _initialLaunch)
    {
        EngineLog.Info($"{Name}: Checking push notification used to open");
        try
        {
            if (Centre.LastOpened is { } opened) OnOpenedByNotification(opened.Id, opened.Data, opened.Title, opened.Text, _initialLaunch);
        }
        catch (Exception error) { EngineLog.Error($"Error parsing last opened push notification: {error}"); }
    }

    public void OnOpenedByNotification(
        int _notificationId, string? _notificationData, string? _notificationTitle, string? _notificationMessage, bool _initialLaunch)
    {
        EngineLog.Info($"{Name}: Open on notification detected, id: {_notificationId}, data: {_notificationData}, "
            + $"title: {_notificationTitle}, message: {_notificationMessage}");
        OpenedPushNotificationID = "";
        if (!_initialLaunch && _notificationId == LastPushNotificationIdentifer)
        {
            EngineLog.Info($"{Name}: Skipping notification {_notificationId} as it was the last one processed");
            return;
        }
        if (Array.Find([_notificationData, _notificationTitle, _notificationMessage], text => !text.IsNullOrEmpty()) is not { } kind) return;

        OpenedPushNotificationID = kind;
        LastPushNotificationIdentifer = _notificationId;
        EngineLog.Info($"{Name}: On open notification id: {kind} ({_notificationId})");
        EngineLog.Info($"{Name}: Firing Push notification opened event with id: {kind} ({_notificationId})");
        EventManager.Fire(this, new NotificationEvents.PushNotificationOpenedEvent(kind));
        Service.TryGet<IQVAnalyticsService>()?.FireEvent("notificationOpened", new() { ["notificationName"] = kind, ["notificationLaunch"] = _initialLaunch });
    }
}
