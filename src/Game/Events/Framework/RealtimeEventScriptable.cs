using System.Text.Json.Nodes;
using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>
/// What all timed events share: the player's record, the choice of a schedule, starting and ending an instance, and saving. It never starts or
/// ends by itself: each event decides that when it is refreshed.
/// </summary>
public abstract partial class RealtimeEventScriptable<TPlayerData, TSchedule> : BaseRealtimeEvent
    where TPlayerData : EventPlayerData, new()
    where TSchedule : EventSchedule
{
    public TSchedule[] eventSchedules = [];

    /// <summary>Raised above the record's value, it has the event advertise itself again.</summary>
    public int ForceShowPromoPopupValue { get; set; }

    /// <summary>A player may run more than one instance.</summary>
    public bool RepeatingEvent { get; set; }

    /// <summary>A player's first instance starts whatever the schedules say, and lasts <see cref="FirstInstanceDurationHours"/>.</summary>
    public bool CanStartFirstInstanceImmediately { get; set; }

    public int FirstInstanceDurationHours { get; set; } = 24;

    /// <summary>Off: starting and ending only set <see cref="PendingManualSave"/>. See <see cref="WithOneSave"/>.</summary>
    public bool EnableAutomaticSaving { get; set; } = true;

    public bool PendingManualSave { get; private set; }

    public IReadOnlyList<TSchedule> EventSchedules => eventSchedules;

    /// <summary>Never keep it: after a change of player it is another object.</summary>
    public virtual TPlayerData TypedPlayerEventData => EventSaver.GetEventData<TPlayerData>(EventID);

    public override EventPlayerData PlayerEventData => TypedPlayerEventData;

    public override Type PlayerDataType => typeof(TPlayerData);

    public override bool HasIncompleteFTUE =>
        CanStartFirstInstanceImmediately && PlayerEventData is { StartedEvents: 0 } or { EventIsActive: true, StartedEvents: < 2 };

    public override bool HasActiveSchedule => Array.Exists(eventSchedules, schedule => schedule.IsScheduleActive) || MayStartAtOnce;

    protected static DateTime Now => RealtimeEventService.CurrentUTCDateTimeInternal;

    protected static BaseIRealtimeEventSaver EventSaver => RealtimeEventService.Instance?.EventSaver ?? throw new InvalidOperationException("No event service found!");

    /// <summary>An instance that begins another day was started by a wrong clock, or the clock is wrong now.</summary>
    protected bool IsMisdated => PlayerEventData.EventStartDateTime > Now.AddDays(1);

    /// <summary>Something of this instance is won, bought or asked for, and the player doesn't have it yet. The instance goes on until then.</summary>
    protected virtual bool OwesPlayer => IsClaiming;

    /// <summary>The next instance could have begun already.</summary>
    protected bool HoldsUpAnother => Array.Exists(eventSchedules, schedule => schedule.IsScheduleActive && schedule.StartDate >= PlayerEventData.EventEndDateTime);

    bool MayStartAtOnce => CanStartFirstInstanceImmediately && PlayerEventData.StartedEvents == 0;

    public override void InitializeEvent()
    {
        // Some answers name the record in another way: their events register for that themselves.
        User.CustomUpdaterCallbacks[DataKey] = changes => TakeInAnswer(changes, EventID);
        // An instance with a start in the future holds up no other event; its record stays until the next instance starts.
        if (IsMisdated) (PlayerEventData.EventIsActive, PlayerEventData.EventEndDate) = (false, "");
        if (ForceScheduleData) UpdateFromSchedule();
    }

    public override bool CanStartEvent() => GetStartableSchedule() != null || MayStartAtOnce;

    public override bool TryStartEvent()
    {
        if (!CanStartEvent() || (GetStartableSchedule() ?? (MayStartAtOnce ? GetNextActiveSchedule() : null)) is not { } schedule) return false;
        var (record, isAtOnce) = (PlayerEventData, MayStartAtOnce);
        (record.EventIsActive, record.EventRepeatID, record.StartedScheduleID) = (true, schedule.GetScheduleRepeatID, schedule.ScheduleID);
        record.StartedEvents++;
        record.EventStartDate = EventDates.Write(schedule.StartDate);
        record.EventStartDateReal = EventDates.Write(Now);
        record.EventEndDate = EventDates.Write(schedule.EndDate);
        SetNewEventData(schedule);
        if (isAtOnce)
        {
            (record.EventStartDate, record.EventEndDate) = (EventDates.Write(Now), EventDates.Write(Now.AddHours(FirstInstanceDurationHours)));
            SetFirstInstanceEventData(schedule);
        }
        AutomaticSaveEventData();
        CallOnEventStarted();
        return true;
    }

    public virtual void TryEndEvent(bool save = true)
    {
        if (!PlayerEventData.EventIsActive || OwesPlayer) return;
        PlayerEventData.EventIsActive = false;
        if (save) AutomaticSaveEventData();
        CallOnEventEnded();
    }

    // ---- Schedules ----

    public TSchedule? GetFirstActiveSchedule() => eventSchedules.Where(schedule => schedule.IsScheduleActive).MinBy(schedule => schedule.StartDate);

    public TSchedule? GetFirstInactiveSchedule() => eventSchedules.Where(schedule => !schedule.IsScheduleActive).MinBy(schedule => schedule.StartDate);

    public TSchedule? GetNextActiveSchedule() => eventSchedules.MinBy(schedule => schedule.NextStartDate);

    /// <summary>A repeat that has held the player's last instance starts no other.</summary>
    public TSchedule? GetStartableSchedule()
    {
        var record = PlayerEventData;
        if (record.EventIsActive || record.StartedEvents != 0 && !RepeatingEvent) return null;
        return eventSchedules.Where(schedule => schedule.IsScheduleActive && schedule.StartDate >= record.EventEndDateTime).MinBy(schedule => schedule.StartDate);
    }

    /// <summary>The one that the running instance came from.</summary>
    public virtual TSchedule? GetUsedSchedule()
    {
        var record = PlayerEventData;
        if (!record.EventIsActive) return null;
        return Array.Find(eventSchedules, schedule => record.StartedScheduleID != "" && schedule.ScheduleID == record.StartedScheduleID)
            ?? Array.Find(eventSchedules, schedule => (schedule.StartDate - record.EventStartDateTime).TotalSeconds < 10);
    }

    public override void UpdateFromSchedule()
    {
        if (GetUsedSchedule() is { } schedule) UpdateFromSchedule(schedule);
    }

    public virtual void UpdateFromSchedule(TSchedule schedule) => PlayerEventData.EventEndDate = EventDates.Write(schedule.EndDate);

    // ---- The record ----

    /// <summary>Nobody waits for it; a failure is logged, and the record goes with the next batch.</summary>
    public virtual void SaveEventData()
    {
        Save().Forget($"Saving the event {EventID}");

        async Task Save()
        {
            try { await SaveEventDataAsync(); }
            catch (Exception error) when (error is not OperationCanceledException)
            {
                QueueEventSave();
                throw;
            }
        }
    }

    public virtual Task SaveEventDataAsync()
    {
        ClearPendingSaveFlag();
        return EventSaver.SaveEventData(PlayerEventData, EventID);
    }

    /// <summary>Saves it with the next batch: after a won level, or in the hub.</summary>
    public virtual void QueueEventSave()
    {
        ClearPendingSaveFlag();
        EventSaver.SaveEventDataBatched(PlayerEventData, EventID);
    }

    public virtual void AutomaticSaveEventData()
    {
        if (EnableAutomaticSaving) SaveEventData();
        else PendingManualSave = true;
    }

    public void ClearPendingSaveFlag() => PendingManualSave = false;

    /// <summary>However often these steps start and end an instance, the record is saved once, with the next batch.</summary>
    public void WithOneSave(Action steps)
    {
        EnableAutomaticSaving = false;
        try { steps(); }
        finally { EnableAutomaticSaving = true; }
        if (PendingManualSave) QueueEventSave();
    }

    public override EventPlayerData CreateEmptyPlayerData() => new TPlayerData();

    public sealed override void LoadEventData(EventPlayerData record, JsonObject stored) => LoadEventData((TPlayerData)record, stored);

    /// <summary>The record has just been read: what is nested in it can be restored.</summary>
    protected virtual void LoadEventData(TPlayerData record, JsonObject stored) { }

    /// <summary>An instance starts: the event resets and fills its own part of the record.</summary>
    protected virtual void SetNewEventData(TSchedule schedule) { }

    /// <summary>Follows for a first instance that starts at once.</summary>
    protected virtual void SetFirstInstanceEventData(TSchedule schedule) { }
}
