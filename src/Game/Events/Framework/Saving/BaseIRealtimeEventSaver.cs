using System.Text.Json;
using System.Text.Json.Nodes;

namespace Lumavale.Events;

/// <summary>Holds the records of all events and writes them back. An event changes the very object that is held here.</summary>
[NotPatchable]
public abstract class BaseIRealtimeEventSaver
{
    protected Dictionary<string, EventPlayerData> Data { get; } = [];

    /// <summary>The event's record; a new one where there is none yet.</summary>
    public T GetEventData<T>(string eventId) where T : EventPlayerData, new()
    {
        if (!Data.TryGetValue(eventId, out var record))
        {
            record = new T();
            Data[eventId] = record;
        }
        return (T)record;
    }

    public abstract Task SaveEventData(EventPlayerData record, string eventId);

    /// <summary>Saves the record with the next <see cref="PushBatchedSaves"/>.</summary>
    public abstract void SaveEventDataBatched(EventPlayerData record, string eventId);

    public abstract Task PushBatchedSaves();

    /// <summary>Called after a successful claim, which may have changed the event's stored record.</summary>
    public virtual void ClaimEnded(string eventId) { }

    /// <summary>Reads the records of the player who is signed in.</summary>
    public abstract void LoadEvents(IReadOnlyList<BaseRealtimeEvent> events);

    /// <summary>A record that can't be read costs that event's progress, and nothing else.</summary>
    protected void LoadEventData(BaseRealtimeEvent liveEvent, JsonObject stored)
    {
        try
        {
            var record = (EventPlayerData)stored.Deserialize(liveEvent.PlayerDataType, JsonHelper.Options)!;
            if (EmptiedMember(record, liveEvent.CreateEmptyPlayerData()) is { } name) throw new JsonException($"{name} is null");
            Data[liveEvent.EventID] = record;
            liveEvent.LoadEventData(record, stored);
        }
        catch (Exception error)
        {
            Data.Remove(liveEvent.EventID);
            EngineLog.Error($"The record of the event {liveEvent.EventID} can't be read ({error.Message}) and begins anew: {JsonHelper.ToText(stored)}");
        }
    }

    /// <summary>Name of a member that mustn't be null but is null in the stored record; null when there is no such member.</summary>
    static string? EmptiedMember(EventPlayerData record, EventPlayerData fresh) =>
        JsonHelper.Options.GetTypeInfo(record.GetType()).Properties
            .FirstOrDefault(member => member is { Get: { } get, IsSetNullable: false } && get(record) == null && get(fresh) != null)?.Name;
}
