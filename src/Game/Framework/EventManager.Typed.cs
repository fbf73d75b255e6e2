using System.Collections.ObjectModel;

namespace Lumavale.Framework;

/// <summary>The channel of one payload record; the game reaches it through <see cref="EventManager"/>.</summary>
static class EventManager<EventType> where EventType : struct
{
    static readonly ListenerList listeners = Register();
    static readonly List<Action<object>> boxedListeners = EventManager.BoxedListenersOf(typeof(EventType));

    public static bool HasListeners => listeners.Count + boxedListeners.Count > 0;

    public static void Listen(Action<object, EventType> callback)
    {
        ArgumentNullException.ThrowIfNull(callback);
        if (!listeners.Contains(callback)) listeners.Add(callback);
    }

    public static void RemoveListener(Action<object, EventType>? callback)
    {
        if (callback != null) listeners.Remove(callback);
    }

    public static void RemoveAllListeners()
    {
        listeners.Clear();
        boxedListeners.Clear();
    }

    public static void Fire(object sender, EventType payload)
    {
        ArgumentNullException.ThrowIfNull(sender);
        for (int i = 0; i < boxedListeners.Count; i++) boxedListeners[i](payload);
        listeners.Fire(sender, payload);
    }

    static ListenerList Register()
    {
        var list = new ListenerList();
        EventManager.RegisterListenerCollection(list);
        return list;
    }

    /// <summary>
    /// Listeners that can be added and removed while they are being called: each fire under way keeps its position here, and a
    /// removal at or before that position moves it back, so nobody is skipped or called twice.
    /// </summary>
    sealed class ListenerList : Collection<Action<object, EventType>>
    {
        readonly List<int> positions = [];

        public void Fire(object sender, EventType payload)
        {
            int fire = positions.Count;
            positions.Add(0);
            try
            {
                while (positions[fire] < Count)
                {
                    this[positions[fire]](sender, payload);
                    positions[fire]++;
                }
            }
            finally
            {
                positions.RemoveAt(fire);
            }
        }

        protected override void RemoveItem(int index)
        {
            base.RemoveItem(index);
            for (int fire = 0; fire < positions.Count; fire++)
                if (index <= positions[fire]) positions[fire]--;
        }

        protected override void ClearItems()
        {
            base.ClearItems();
            for (int fire = 0; fire < positions.Count; fire++) positions[fire] = -1;
        }
    }
}
