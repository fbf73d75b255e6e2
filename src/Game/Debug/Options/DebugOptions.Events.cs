using Lumavale.Events;
using Lumavale.Screens.Hub;

namespace Lumavale.Debugging;

// What the options of all timed events share. They write the records themselves, past schedules and unlock levels.
public sealed partial class DebugOptions
{
    const string NoSchedule = "No Schedule", InvalidDates = "INVALID START / END DATES!";

    static readonly TimeSpan Moment = TimeSpan.FromSeconds(10);

    static QVRealtimeEventService LiveEvents => Service.Get<QVRealtimeEventService>();

    static T Started<T>(T record, TimeSpan duration) where T : EventPlayerData
    {
        record.EventIsActive = true;
        record.EventStartDate = record.EventStartDateReal = EventDates.Write(Now);
        record.EventEndDate = EventDates.Write(Now + duration);
        return record;
    }

    /// <summary>The record takes the old one's place at once; the task is its save.</summary>
    static Task Replace(BaseRealtimeEvent liveEvent, EventPlayerData record)
    {
        var save = LiveEvents.EventSaver.SaveEventData(record, liveEvent.EventID);
        LiveEvents.RefreshUIGroup();
        return save;
    }

    static void EndIn(EventPlayerData record, TimeSpan time) => record.EventEndDate = EventDates.Write(Now + time);

    static TimeSpan LengthOf(EventSchedule schedule) =>
        schedule.EventDurationSeconds > 0 ? TimeSpan.FromSeconds(schedule.EventDurationSeconds) : schedule.EndDate - schedule.StartDate;

    static bool HasDates(EventPlayerData record) => record.EventStartDateTime != DateTime.MinValue && record.EventEndDateTime != DateTime.MinValue;

    /// <summary>In whole seconds, or it would flicker.</summary>
    static string TimeUntil(DateTime date) => Text(TimeSpan.FromSeconds((long)(date - Now).TotalSeconds));

    /// <summary>As after a level: the hub claims what the events owe, and shows it.</summary>
    static async Task HandleEvents()
    {
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, LiveEvents.WaitForEventSave());
        await FSM_HubWorld.RefreshHubWorldPopups();
    }
}
