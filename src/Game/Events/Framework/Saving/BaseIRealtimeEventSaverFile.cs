using System.Text;
using System.Text.Json.Nodes;

namespace Lumavale.Events;

/// <summary>Keeps the records in one file of the data folder, for a game without a backend.</summary>
public sealed class BaseIRealtimeEventSaverFile : BaseIRealtimeEventSaver
{
    static string FilePath => DataFolder.File("EventFiles/Events.json");

    public override Task SaveEventData(EventPlayerData record, string eventId)
    {
        Data[eventId] = record;
        var all = new JsonObject(Data.Select(entry => KeyValuePair.Create(entry.Key, JsonHelper.ToNode(entry.Value))));
        DataFolder.Write(FilePath, Encoding.UTF8.GetBytes(JsonHelper.ToText(all)));
        return Task.CompletedTask;
    }

    public override void SaveEventDataBatched(EventPlayerData record, string eventId) => throw new NotSupportedException("A file is saved at once");

    public override Task PushBatchedSaves() => throw new NotSupportedException("A file is saved at once");

    public override void LoadEvents(IReadOnlyList<BaseRealtimeEvent> events)
    {
        Data.Clear();
        var all = JsonHelper.Parse(File.Exists(FilePath) ? File.ReadAllText(FilePath) : "{}");
        foreach (var liveEvent in events)
            if (all?[liveEvent.EventID] is JsonObject stored) LoadEventData(liveEvent, stored);
    }
}
