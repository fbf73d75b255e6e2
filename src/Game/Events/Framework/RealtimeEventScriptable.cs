using System.Text.Json.Nodes;
using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>
/// What all timed events share: the player's record, the choice of a schedule, starting and ending an instance, and saving. No instance starts or
/// ends by itself: each event decides that when it is refreshed.
/// </summary>
public abstract partial class RealtimeEventScriptable<TPlayerData, TSchedule> : BaseRealtimeEvent
    where TPlayerData : EventPlayerData, new()
    where TSchedule : EventSchedule
{
    public TSchedule[] eventSchedules = [];

    /// <summary>The lottery advertises itself again when this is higher than the record's value.</summary>
    public int ForceShowPromoPopupValue { get; set; }

    /// <summary>True when a player may have more than one instance.</summary>
    public bool RepeatingEvent { get; set; }

    /// <summary>True when a player's first instance starts whatever the schedules say, and lasts <see cref="FirstInstanceDurationHours"/>.</summary>
    public bool CanStartFirstInstanceImmediately { get; set; }

    public int FirstInstanceDurationHours { get; set; } = 24;

    /// <summary>False when starting and ending only set <see cref="PendingManualSave"/>. See <see cref="WithOneSave"/>.</summary>
    public bool EnableAutomaticSaving { get; set; } = true;

    public bool PendingManualSave { get; private set; }

    public IReadOnlyList<TSchedule> EventSchedules => eventSchedules;

    /// <summary>Never keep it: after a change of player it is another object.</summary>
    public virtual TPlayerData TypedPlayerEventData => EventSaver.GetEventData<TPlayerData>(EventID);

    public override EventPlayerData PlayerEventData => TypedPlayerEventData;

    public override Type PlayerDataType => typeof(TPlayerData);

    public override bool HasIncompleteFTUE =>
        CanStartFirstInstanceImmediately && PlayerEventData is ({ StartedEvents: 0 } or { EventIsActive: true, StartedEvents: < 2 });

    public override bool HasActiveSchedule => Array.Exists(eventSchedules, schedule => schedule.IsScheduleActive) || MayStartAtOnce;

    /// <summary>True before a first instance that needs no schedule.</summary>
    public bool MayStartAtOnce => CanStartFirstInstanceImmediately && PlayerEventData.StartedEvents == 0;

    protected static DateTime Now => RealtimeEventService.CurrentUTCDateTimeInternal;

    protected static BaseIRealtimeEventSaver EventSaver =>
        RealtimeEventService.Instance?.EventSaver ?? throw new InvalidOperationException("No event service found!");

    /// <summary>True when the instance begins more than a day from now. Then the clock was wrong when it started, or is wrong now.</summary>
    protected bool IsMisdated => PlayerEventData.EventStartDateTime > Now.AddDays(1);

    /// <summary>True while something is won, bought or claimed in this instance, and the player doesn't have it yet. The instance goes on until then.</summary>
    protected virtual bool OwesPlayer => IsClaiming;

    /// <summary>True when the next instance could have begun already.</summary>
    protected bool HoldsUpAnother =>
        Array.Exists(eventSchedules, schedule => schedule.IsScheduleActive && schedule.StartDate >= PlayerEventData.EventEndDateTime);

    public override void InitializeEvent()
    {
        // Some answers name the record in another way. Their events register for that name themselves.
        User.CustomUpdaterCallbacks[DataKey] = changes => TakeInAnswer(changes, EventID);
        // An instance with a start in the future is ended, so that the next can start. Its record stays until then.
        if (IsMisdated)
        {
            PlayerEventData.EventIsActive = false;
            PlayerEventData.EventEndDate = "";
        }
        if (ForceScheduleData) UpdateFromSchedule();
    }

    public override bool CanStartEvent() => GetStartableSchedule() != null || MayStartAtOnce;

    public override bool TryStartEvent()
    {
        if (!CanStartEvent()) return false;
        bool isAtOnce = MayStartAtOnce;
        var schedule = GetStartableSchedule() ?? (isAtOnce ? GetNextActiveSchedule() : null);
        if (schedule == null) return false;
        var record = PlayerEventData;
        record.EventIsActive = true;
        record.EventRepeatID = schedule.GetScheduleRepeatID;
        record.StartedScheduleID = schedule.ScheduleID;
        record.StartedEvents++;
        record.EventStartDate = EventDates.Write(schedule.StartDate);
        record.EventStartDateReal = EventDates.Write(Now);
        record.EventEndDate = EventDates.Write(schedule.EndDate);
        SetNewEventData(schedule);
        if (isAtOnce)
        {
            record.EventStartDate = EventDates.Write(Now);
            record.EventEndDate = EventDates.Write(Now.AddHours(FirstInstanceDurationHours));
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

    /// <summary>The active schedule from which an instance can start; null when there is none. Each repeat starts only one.</summary>
    public TSchedule? GetStartableSchedule()
    {
        var record = PlayerEventData;
        if (record.EventIsActive || (record.StartedEvents != 0 && !RepeatingEvent)) return null;
        return eventSchedules
            .Where(schedule => schedule.IsScheduleActive && schedule.StartDate >= record.EventEndDateTime)
            .MinBy(schedule => schedule.StartDate);
    }

    /// <summary>The schedule of the running instance; null when none runs.</summary>
    public virtual TSchedule? GetUsedSchedule()
    {
        var record = PlayerEventData;
        if (!record.EventIsActive) return null;
        return Array.Find(eventSchedules, schedule => record.StartedScheduleID != "" && schedule.ScheduleID == record.StartedScheduleID)
            ?? Array.Find(eventSchedules, schedule => (schedule.StartDate - record.EventStartDateTime).TotalSeconds < 10); // any earlier start will do
    }

    public override void UpdateFromSchedule()
    {
        if (GetUsedSchedule() is { } schedule) UpdateFromSchedule(schedule);
    }

    public virtual void UpdateFromSchedule(TSchedule schedule) => PlayerEventData.EventEndDate = EventDates.Write(schedule.EndDate);

    // ---- The record ----

    /// <summary>Saves the record in the background. A failure is logged, and the record is saved with the next batch.</summary>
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

    /// <summary>Saves the record with the next batch: after a won level, or in the hub.</summary>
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

    /// <inheritdoc cref="BaseRealtimeEvent.LoadEventData"/>
    protected virtual void LoadEventData(TPlayerData record, JsonObject stored) { }

    /// <summary>Called when an instance starts. The event resets its own part of the record.</summary>
    protected virtual void SetNewEventData(TSchedule schedule) { }

    /// <summary>Called after <see cref="SetNewEventData"/> for a first instance that starts at once.</summary>
    protected virtual void SetFirstInstanceEventData(TSchedule schedule) { }
}
