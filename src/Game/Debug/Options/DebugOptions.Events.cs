using Lumavale.Events;
using Lumavale.Screens.Hub;

namespace Lumavale.Debugging;

// What the options of all timed events share. They change the records directly, whatever the schedules and unlock levels say.
public sealed partial class DebugOptions
{
    const string NoSchedule = "No Schedule", InvalidDates = "INVALID START / END DATES!";

    static readonly TimeSpan Moment = TimeSpan.FromSeconds(10);

    static QVRealtimeEventService LiveEvents => Service.Get<QVRealtimeEventService>();

    static T Started<T>(T record, TimeSpan duration) where T : EventPlayerData
    {
        record.EventIsActive = true;
        record.EventStartDate = EventDates.Write(Now);
        record.EventStartDateReal = record.EventStartDate;
        record.EventEndDate = EventDates.Write(Now + duration);
        return record;
    }

    /// <summary>Replaces the event's record at once. The task completes when it is saved.</summary>
    static Task Replace(BaseRealtimeEvent liveEvent, EventPlayerData record)
    {
        var save = LiveEvents.EventSaver.SaveEventData(record, liveEvent.EventID);
        LiveEvents.RefreshUIGroup(); // this does not refresh the hub's buttons
        return save;
    }

    static void EndIn(EventPlayerData record, TimeSpan time) => record.EventEndDate = EventDates.Write(Now + time);

    static TimeSpan LengthOf(EventSchedule schedule) =>
        schedule.EventDurationSeconds > 0 ? TimeSpan.FromSeconds(schedule.EventDurationSeconds) : schedule.EndDate - schedule.StartDate;

    static bool HasDates(EventPlayerData record) => record.EventStartDateTime != DateTime.MinValue && record.EventEndDateTime != DateTime.MinValue;

    /// <summary>The time in whole seconds, because a fraction would flicker.</summary>
    static string TimeUntil(DateTime date) => Text(TimeSpan.FromSeconds((long)(date - Now).TotalSeconds));

    /// <summary>Makes the hub claim and show what the events owe, as after a level.</summary>
    static async Task HandleEvents()
    {
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, LiveEvents.WaitForEventSave());
        await FSM_HubWorld.RefreshHubWorldPopups();
    }
}
