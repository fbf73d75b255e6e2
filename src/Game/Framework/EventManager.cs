using System.Collections;

namespace Lumavale.Framework;

/// <summary>
/// The process-wide bus on which parts of the game tell each other what happened. A typed channel exists for each payload record
/// and carries a sender and a copy of the record; a string-keyed channel carries the sender only. Firing calls every listener
/// before it returns and lets a listener's error through. Main thread only.
/// </summary>
public static class EventManager
{
    /// <summary>The listeners of each channel that was ever used, typed and string-keyed.</summary>
    static readonly List<IList> allListeners = [];
    static readonly Dictionary<string, List<Action<object?>>> standardEventListeners = [];
    static readonly Dictionary<Type, List<Action<object>>> boxedListeners = [];

    /// <summary>Adds a listener to the channel of <typeparamref name="EventType"/>, unless it listens there already.</summary>
    public static void Listen<EventType>(Action<object, EventType> callback) where EventType : struct =>
        EventManager<EventType>.Listen(callback);

    /// <summary>Adds a listener that wants neither sender nor record. It can only be removed with all others.</summary>
    public static void Listen<EventType>(Action callback) where EventType : struct
    {
        ArgumentNullException.ThrowIfNull(callback);
        EventManager<EventType>.Listen((_, _) => callback());
    }

    /// <summary>
    /// Adds a listener for a record that content names. It gets the record boxed, so that no code must be compiled for its type, and runs before all
    /// others. It can only be removed with all others.
    /// </summary>
    public static void Listen(Type eventType, Action<object> callback) => BoxedListenersOf(eventType).Add(callback);

    public static void RemoveListener<EventType>(Action<object, EventType>? callback) where EventType : struct =>
        EventManager<EventType>.RemoveListener(callback);

    public static bool HasListeners<EventType>() where EventType : struct => EventManager<EventType>.HasListeners;

    public static void RemoveAllListeners<EventType>() where EventType : struct => EventManager<EventType>.RemoveAllListeners();

    /// <summary>
    /// Calls every listener of the record's type in the order they were added, also those added meanwhile. It allocates only when a listener wants the
    /// record boxed.
    /// </summary>
    public static void Fire<EventType>(object sender, EventType payload) where EventType : struct =>
        EventManager<EventType>.Fire(sender, payload);

    /// <summary>Adds a listener to the channel named <paramref name="eventId"/>, unless it listens there already.</summary>
    public static void Listen(string eventId, Action<object?> callback)
    {
        RequireId(eventId);
        ArgumentNullException.ThrowIfNull(callback);
        if (!standardEventListeners.TryGetValue(eventId, out var listeners))
        {
            listeners = [];
            standardEventListeners[eventId] = listeners;
            RegisterListenerCollection(listeners);
        }
        if (!listeners.Contains(callback)) listeners.Add(callback);
    }

    public static void RemoveListener(string eventId, Action<object?> callback)
    {
        RequireId(eventId);
        ArgumentNullException.ThrowIfNull(callback);
        if (standardEventListeners.TryGetValue(eventId, out var listeners)) listeners.Remove(callback);
    }

    public static void RemoveAllListeners(string eventId)
    {
        RequireId(eventId);
        if (standardEventListeners.TryGetValue(eventId, out var listeners)) listeners.Clear();
    }

    /// <summary>Calls every listener of the id. A listener that changes this channel meanwhile ends the fire with an error.</summary>
    public static void Fire(string eventId, object? sender)
    {
        RequireId(eventId);
        if (!standardEventListeners.TryGetValue(eventId, out var listeners)) return;
        foreach (var listener in listeners) listener(sender);
    }

    /// <summary>Empties every channel, as each start of the game does.</summary>
    [BeforeFirstScene]
    public static void RemoveAllListeners()
    {
        foreach (var listeners in allListeners) listeners.Clear();
    }

    internal static void RegisterListenerCollection(IList listeners) => allListeners.Add(listeners);

    internal static List<Action<object>> BoxedListenersOf(Type eventType)
    {
        if (boxedListeners.TryGetValue(eventType, out var listeners)) return listeners;
        listeners = [];
        boxedListeners[eventType] = listeners;
        RegisterListenerCollection(listeners);
        return listeners;
    }

    static void RequireId(string eventId)
    {
        if (string.IsNullOrWhiteSpace(eventId)) throw new ArgumentNullException(nameof(eventId));
    }
}
