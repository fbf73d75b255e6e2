namespace Lumavale.Events;

/// <summary>A notification that an event asks for. One whose moment has passed is dropped.</summary>
public readonly record struct EventReminder(string Id, DateTime Utc, LocID Text)
{
    /// <summary>At the next time that the player's own clock shows this hour, at least three hours from now.</summary>
    public static EventReminder AtNext(int hour, string id, LocID text)
    {
        var now = RealtimeEventService.CurrentUTCDateTimeInternal.ToLocalTime();
        var today = now.Date.AddHours(hour);
        return new EventReminder(id, (today >= now.AddHours(3) ? today : today.AddDays(1)).ToUniversalTime(), text);
    }
}
