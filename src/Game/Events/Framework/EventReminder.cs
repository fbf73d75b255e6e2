using Lumavale.Meta;

namespace Lumavale.Events;

/// <summary>A notification that an event asks for. It is dropped if its moment has passed.</summary>
public readonly record struct EventReminder(string Id, DateTime Utc, LocID Text)
{
    /// <summary>At the next time that the player's own clock shows this hour, at least three hours from now.</summary>
    public static EventReminder AtNext(int hour, string id, LocID text)
    {
        var now = RealtimeEventService.CurrentUTCDateTimeInternal.ToLocalTime();
        var time = PushNotificationService.GetTimeOfTargetTime(now, hour, _targetMins: 0, _minimalRequiredHoursUntil: 3);
        return new EventReminder(id, time.ToUniversalTime(), text);
    }
}
