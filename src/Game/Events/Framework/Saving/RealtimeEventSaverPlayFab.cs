using System.Text.Json.Nodes;
using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>
/// Keeps each record under a key of its own with the backend. A record becomes JSON only when its write is next and its event has no claim under
/// way, so that no write undoes a claim. It is only written for the player for whom it was read. If another has signed in meanwhile, the write is
/// cancelled, so that whoever awaits it doesn't take it for done.
/// </summary>
public sealed class RealtimeEventSaverPlayFab : BaseIRealtimeEventSaver, IAsyncRealtimeEventSaver
{
    readonly MainThreadLock saveLock = new();
    readonly Dictionary<string, EventPlayerData> queuedSaveDatas = [];

    /// <summary>Each stored record as last read or written here. A successful claim or a failed write removes it: the backend may hold another.</summary>
    readonly Dictionary<string, JsonNode?> knownRecords = [];
    IReadOnlyList<BaseRealtimeEvent> events = [];
    TaskCompletionSource? savingCompletionSource;
    User? player;

    public static string GetEventKey(string eventId) => $"RealtimeEvent_{eventId}";

    public override Task SaveEventData(EventPlayerData record, string eventId)
    {
        Data[eventId] = record;
        return Write([eventId], $"Save Event Data {eventId}", Current);
    }

    /// <summary>Writes the record as it is in this moment, whatever happens to it while the write waits.</summary>
    public Task SaveSnapshot(EventPlayerData record, string eventId)
    {
        var snapshot = JsonHelper.ToNode(record);
        return Write([eventId], $"Save Event Data {eventId}", _ => snapshot);
    }

    public override void SaveEventDataBatched(EventPlayerData record, string eventId) => queuedSaveDatas[eventId] = record;

    /// <summary>Records that could not be written stay in the queue.</summary>
    public override async Task PushBatchedSaves()
    {
        if (queuedSaveDatas.Count == 0) return;
        var owner = player;
        string[] ids = queuedSaveDatas.Keys.ToArray();
        foreach (var (id, record) in queuedSaveDatas) Data[id] = record;
        queuedSaveDatas.Clear();
        try { await Write(ids, "Save Event Queued Data", Current); }
        catch when (owner == player)
        {
            foreach (string id in ids.Where(Data.ContainsKey)) queuedSaveDatas.TryAdd(id, Data[id]);
            throw;
        }
    }

    public Task WaitForSave() => savingCompletionSource?.Task ?? Task.CompletedTask;

    public override void ClaimEnded(string eventId) => knownRecords.Remove(eventId);

    /// <summary>
    /// If the same player has signed in again, the records held here stay, because they may be newer than the stored ones. One of them is replaced only when
    /// somebody else has changed the stored record.
    /// </summary>
    public override void LoadEvents(IReadOnlyList<BaseRealtimeEvent> events)
    {
        if (player != ServerService.User)
        {
            Data.Clear();
            queuedSaveDatas.Clear();
            knownRecords.Clear();
        }
        this.events = events;
        player = ServerService.User;
        foreach (var liveEvent in events)
        {
            string id = liveEvent.EventID;
            bool isHeld = Data.ContainsKey(id);
            if (isHeld && liveEvent.IsClaiming) continue;
            var stored = player.DownloadedUserData?.GetValueOrDefault(GetEventKey(id));
            bool isNews = knownRecords.TryGetValue(id, out var before) ? !JsonHelper.BetterDeepEquals(before, stored) : !isHeld;
            knownRecords[id] = stored;
            if (!isNews) continue;
            Data.Remove(id);
            queuedSaveDatas.Remove(id);
            if (stored != null) LoadEventData(liveEvent, stored);
        }
    }

    // An event's PlayerEventData is the record that Data holds for it.
    JsonNode? Current(string eventId) => JsonHelper.ToNode(events.First(liveEvent => liveEvent.EventID == eventId).PlayerEventData);

    async Task Write(string[] ids, string reason, Func<string, JsonNode?> convert)
    {
        var owner = player;
        await WaitForClaims(ids);
        using var heldLock = await saveLock.Lock("Saving event data");
        // A claim may have begun while another event's record was written.
        await WaitForClaims(ids);
        if (owner != player || owner != ServerService.User) throw new OperationCanceledException(PlayFabServerAdapter.OtherPlayerError);
        var completion = new TaskCompletionSource();
        savingCompletionSource = completion;
        Dictionary<string, JsonNode?> writtenRecords = [];
        try
        {
            await ServerService.Server.UserData.SaveAllAsync(() =>
            {
                foreach (string id in ids) knownRecords.Remove(id);
                writtenRecords = ids.ToDictionary(GetEventKey, convert);
                return writtenRecords;
            }, UserDataStorageType.TitleData, reason);
            foreach (string id in ids) knownRecords[id] = writtenRecords[GetEventKey(id)];
        }
        finally
        {
            savingCompletionSource = null;
            completion.SetResult();
        }
    }

    async Task WaitForClaims(string[] ids)
    {
        while (events.Any(liveEvent => liveEvent.IsClaiming && ids.Contains(liveEvent.EventID))) await Wait.NextFrame();
    }
}
