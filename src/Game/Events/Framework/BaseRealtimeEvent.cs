using System.Text.Json.Nodes;

namespace Lumavale.Events;

/// <summary>A timed event as the service sees it: an asset <c>events/NAME/event</c>. Events derive from <see cref="RealtimeEventScriptable{TPlayerData, TSchedule}"/>.</summary>
public abstract class BaseRealtimeEvent : Asset
{
    int runningClaims;

    public event Action? OnEventStarted, OnEventEnded;

    /// <summary>Part of the key under which the backend keeps the event's record.</summary>
    public string EventID { get; set; } = "";

    /// <summary>Events are refreshed from the lowest up, and the first that wants the screen gets it.</summary>
    public int Order { get; set; }

    /// <summary>False when the event is not refreshed, and its rewards are not claimed.</summary>
    public bool EventEnabled { get; set; } = true;

    /// <summary>True when a running instance takes its end from its schedule again at each start of the game.</summary>
    public bool ForceScheduleData { get; set; }

    public bool IsClaiming => runningClaims > 0;

    /// <summary>True until the player's first instance, which introduces the event, is over.</summary>
    public virtual bool HasIncompleteFTUE => false;

    public abstract bool HasActiveSchedule { get; }

    public abstract EventPlayerData PlayerEventData { get; }

    public abstract Type PlayerDataType { get; }

    public abstract void UpdateFromSchedule();

    public abstract bool CanStartEvent();

    public abstract bool TryStartEvent();

    /// <summary>Fetches what the event is likely to ask for, while the rest of the game starts. No record has been read yet.</summary>
    public virtual Task Prefetch() => Task.CompletedTask;

    /// <summary>Called when the records have been read: at the start, and again whenever the player's data is fetched anew or the player changes.</summary>
    public abstract void InitializeEvent();

    /// <summary>Runs once, after the first <see cref="InitializeEvent"/>: the place to listen to the bus.</summary>
    public virtual Task InitializeEventAsync() => Task.CompletedTask;

    /// <summary>Called when the record has just been read, to restore what is nested in it.</summary>
    public abstract void LoadEventData(EventPlayerData record, JsonObject stored);

    public abstract EventPlayerData CreateEmptyPlayerData();

    /// <summary>Sets the interface's groups and the music as the event's state wants them. Runs when any event starts or ends, and with each state of the game.</summary>
    public virtual void RefreshUIGroup() { }

    /// <summary>What the player should be told of while the game is closed.</summary>
    public virtual IEnumerable<EventReminder> Reminders() => [];

    /// <summary>Offers the event's own parameters to an analytics event.</summary>
    public virtual void FillAnalytics(Dictionary<string, object?> parameters) { }

    public void ClearEvents() => (OnEventStarted, OnEventEnded) = (null, null);

    protected void CallOnEventStarted() => OnEventStarted?.Invoke();

    protected void CallOnEventEnded() => OnEventEnded?.Invoke();

    /// <summary>Makes a call that writes this event's record on the backend. The event's saves wait until the call is over, so the call must not await a save.</summary>
    protected async Task RunClaim(Func<Task> call)
    {
        runningClaims++;
        try
        {
            await call();
            RealtimeEventService.Instance?.EventSaver.ClaimEnded(EventID);
        }
        finally { runningClaims--; }
    }
}
