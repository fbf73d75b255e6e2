using Lumavale.Outside;

namespace Lumavale.Events;

/// <summary>Holds the timed events, their saver and their clock.</summary>
public class RealtimeEventService : Component
{
    /// <summary>The events in the order in which they are refreshed.</summary>
    public BaseRealtimeEvent[] eventScriptables = [];

    /// <summary>The one that was initialised last.</summary>
    public static RealtimeEventService? Instance { get; private set; }

    /// <summary>The events' clock, for use anywhere.</summary>
    public static DateTime CurrentUTCDateTimeInternal => Instance?.CurrentUTCDateTime ?? OutsideWorld.UtcNow;

    public virtual DateTime CurrentUTCDateTime => OutsideWorld.UtcNow;

    public BaseIRealtimeEventSaver EventSaver { get; protected set; } = new BaseIRealtimeEventSaverFile();

    public IReadOnlyList<BaseRealtimeEvent> RealtimeEvents => eventScriptables;

    /// <summary>The event of this class; null where no events run, as in a level that is played alone.</summary>
    public static T? Find<T>() where T : class
    {
        foreach (var liveEvent in Instance?.eventScriptables ?? [])
            if (liveEvent is T found) return found;
        return null;
    }

    public BaseRealtimeEvent GetEventScriptable(string eventId) =>
        FindEventScriptable(eventId) ?? throw new InvalidOperationException($"There is no event \"{eventId}\"");

    /// <summary>Null when there is no such event.</summary>
    public BaseRealtimeEvent? FindEventScriptable(string eventId) => Array.Find(eventScriptables, liveEvent => liveEvent.EventID == eventId);

    /// <summary>Reads all records anew. Whoever listens to an event goes on doing so.</summary>
    public virtual void Init()
    {
        Instance = this;
        EventSaver.LoadEvents(eventScriptables);
        foreach (var liveEvent in eventScriptables) liveEvent.InitializeEvent();
    }

    /// <summary>Starts the first event that can start, and returns it.</summary>
    public BaseRealtimeEvent? TryStartEvent() => Array.Find(eventScriptables, liveEvent => liveEvent.TryStartEvent());

    [BeforeFirstScene]
    static void Reset() => Instance = null;
}
