using Lumavale.Backend;
using Lumavale.Outside;
using Lumavale.Outside.Notifications;
using static Lumavale.Meta.NotificationEvents;

namespace Lumavale.Meta;

// Makes the schedule. All times are in the device's local time.
public sealed partial class PushNotificationService
{
    const int GreetingTexts = 12, MostNumberedTexts = 100, DebugDelaySeconds = 10;

    /// <summary>For developers: a kind that the next schedule also has, a few seconds ahead; "" for none.</summary>
    public string ScheduledDebugNotification { get; set; } = "";

    public static DateTime LocalNow => OutsideWorld.UtcNow.ToLocalTime();

    /// <summary>
    /// The next time when the clock shows the target: today or, once the target hour has begun, tomorrow. A target on the full hour is also moved on
    /// by days until it is at least <paramref name="_minimalRequiredHoursUntil"/> hours away, but not beyond the day after tomorrow.
    /// </summary>
    public static DateTime GetTimeOfTargetTime(DateTime _sourceNow, int _targetHour, int _targetMins, float _minimalRequiredHoursUntil)
    {
        int hour = InRange(_targetHour, 23, "Hour");
        int minutes = InRange(_targetMins, 59, "Mins");
        var time = _sourceNow.Date.AddDays(_sourceNow.Hour < hour ? 0 : 1).AddHours(hour);
        if (minutes > 0) return time.AddMinutes(minutes);
        while ((time - _sourceNow).TotalHours < _minimalRequiredHoursUntil && time.Date < _sourceNow.Date.AddDays(2)) time = time.AddDays(1);
        return time;

        static int InRange(int value, int most, string what)
        {
            if (value >= 0 && value <= most) return value;
            EngineLog.Error($"{Name}.{nameof(GetTimeOfTargetTime)} invoked with Target {what} [{value}]. Must be in range 0->{most}. Defaulting to 0.");
            return 0;
        }
    }

    public List<NotificationInfo> BuildNotificationQueue()
    {
        var now = LocalNow;
        var morning = GetTimeOfTargetTime(now, _targetHour: 9, _targetMins: 0, _minimalRequiredHoursUntil: 3);
        var evening = GetTimeOfTargetTime(now, _targetHour: 20, _targetMins: 0, _minimalRequiredHoursUntil: 3);
        var request = new NotificationBuilderRequest(
        [
            new("morning_push", morning, Numbered("Notification_Morning_"), priority: 1),
            new("night_push", evening, Numbered("Notification_Evening_")),
        ]);
        request.Add("return_one_day", now.AddDays(1), "Notification_AwayOneDay");
        request.Add("return_two_day", now.AddDays(2), "Notification_AwayTwoDays");
        // One kind of notification may come several times.
        foreach (int days in (int[])[3, 5, 7]) request.Add("return_three_day", now.AddDays(days), "Notification_AwayDays");
        foreach (var time in (DateTime[])[now.AddDays(14), now.AddMonths(1)]) request.Add("return_one_month", time, "Notification_AwayWeeks");
        EventManager.Fire(this, request);

        // Timed events plan by the server's clock, which a developer can shift.
        float fakedHours = ServerService.IsDeveloper ? PlayFabServerAdapter.FakeTimeHours : 0;
        return request.notificationQueue.ConvertAll(entry => entry with { time = entry.time.AddHours(-fakedHours) });

        static LocStruct[] Numbered(string prefix) => [.. Enumerable.Range(1, GreetingTexts).Select(number => (LocStruct)(prefix + number))];
    }

    public void UpdateScheduledNotifications()
    {
        if (!ServerService.UserLoggedIn) return;
        ClearAllScheduledNotifications();
        var queue = BuildNotificationQueue().OrderBy(entry => entry.priority).ThenBy(entry => entry.time).ToList();
        if (ScheduledDebugNotification != "")
        {
            var tried = queue.FirstOrDefault(
                entry => entry.notifId == ScheduledDebugNotification, new("debug_local_notification", default, [new LocID("Play")]));
            queue.Add(tried with { time = LocalNow.AddSeconds(DebugDelaySeconds), imageHttpUrl = null });
            ScheduledDebugNotification = "";
        }
        foreach (var entry in queue)
            ScheduleNotification(
                entry.notifId, entry.time, SelectRandomLocStruct(entry.loc), _showAppIconBadge: false, _repeatInterval: null, FindAttachment(entry));
    }

    public void ClearAllScheduledNotifications() => Centre.CancelAll();

    /// <param name="_attachmentUrl">The path of a picture on this device.</param>
    public void ScheduleNotification(
        string _notificationId, DateTime _triggerTime, LocStruct _content, bool _showAppIconBadge, TimeSpan? _repeatInterval, string? _attachmentUrl)
    {
        if (!AreNotificationPermissionsEnabled)
        {
            EngineLog.Info("Cannot Schedule Push Notifications because Notification Permissions are disabled in the OS.");
            return;
        }
        if (!NotificationsEnabled)
        {
            EngineLog.Info("Cannot Schedule Push Notifications because the User has disabled notifications in the Settings Panel.");
            return;
        }
        var status = LocManager.TryGetTextViaLocHashID(_content, out string text);
        if (status != LocManager.LocStatus.Success)
        {
            EngineLog.Error($"Unable to get loc string for id {(int)_content.locId}, status: {status}");
            return;
        }
        EngineLog.Info($"Scheduling push notification for {_triggerTime}: {text}");
        Centre.Schedule(new Notification(_notificationId, text, _triggerTime.ToUniversalTime())
        {
            RepeatInterval = _repeatInterval,
            Badge = _showAppIconBadge ? 1 : 0,
            Attachment = _attachmentUrl,
        });
    }

    public static LocStruct SelectRandomLocStruct(LocStruct[]? _locStructs) => _locStructs is { Length: > 0 } ? Chance.Pick(_locStructs) : new LocID();

    /// <summary>Picks one of the texts PREFIX0, PREFIX1 and so on. Returns false if there are none.</summary>
    public static bool TrySelectRandomLocId(string _locIdPrefix, out LocID _locId)
    {
        var texts = Enumerable.Range(0, MostNumberedTexts).Select(number => new LocID(_locIdPrefix + number))
            .TakeWhile(text => LocManager.HasText(text)).ToList();
        if (texts.Count == 0) EngineLog.Warning("Failed to find loc id for prefix: " + _locIdPrefix);
        _locId = texts.Count > 0 ? Chance.Pick(texts) : new LocID();
        return texts.Count > 0;
    }
}
