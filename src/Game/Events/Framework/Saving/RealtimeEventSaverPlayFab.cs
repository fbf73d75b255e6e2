using System.Text.Json.Nodes;
using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>
/// Keeps each record under a key of its own with the backend. A record becomes JSON only when its write is next and its event has no claim under
/// way, so that no write undoes a claim; and it is only ever written for the player for whom it was read. A write that comes too late for that is
/// cancelled: whoever waits for it must not take it for done.
/// </summary>
public sealed class RealtimeEventSaverPlayFab : BaseIRealtimeEventSaver, IAsyncRealtimeEventSaver
{
    readonly MainThreadLock saveLock = new();
    readonly Dictionary<string, EventPlayerData> queuedSaveDatas = [];

    /// <summary>The events of each write that has not ended, and for whom it is.</summary>
    readonly List<(string? Owner, string[] Ids)> writes = [];
    IReadOnlyList<BaseRealtimeEvent> events = [];
    TaskCompletionSource? savingCompletionSource;
    string? player;

    static string SignedIn => ServerService.User.UserData.UserMasterId;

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

    /// <summary>What could not be written stays in the queue.</summary>
    public override async Task PushBatchedSaves()
    {
        if (queuedSaveDatas.Count == 0) return;
        var (owner, ids) = (player, queuedSaveDatas.Keys.ToArray());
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

    /// <summary>What the same player has queued or is writing is newer than what the login has brought, and stays: a write may be what asked for that login.</summary>
    public override void LoadEvents(IReadOnlyList<BaseRealtimeEvent> events)
    {
        if (player != SignedIn) queuedSaveDatas.Clear();
        (this.events, player) = (events, SignedIn);
        var unwritten = Data.Where(entry => writes.Exists(write => write.Owner == player && write.Ids.Contains(entry.Key))).ToDictionary();
        Data.Clear();
        foreach (var liveEvent in events)
        {
            if ((queuedSaveDatas.GetValueOrDefault(liveEvent.EventID) ?? unwritten.GetValueOrDefault(liveEvent.EventID)) is { } newer) Data[liveEvent.EventID] = newer;
            else if (ServerService.User.DownloadedUserData?.GetValueOrDefault(GetEventKey(liveEvent.EventID)) is { } stored) LoadEventData(liveEvent, stored);
        }
    }

    JsonNode? Current(string eventId) => JsonHelper.ToNode(events.First(liveEvent => liveEvent.EventID == eventId).PlayerEventData);

    async Task Write(string[] ids, string reason, Func<string, JsonNode?> convert)
    {
        var write = (Owner: player, ids);
        writes.Add(write);
        try { await WriteInTurn(write.Owner, ids, reason, convert); }
        finally { writes.Remove(write); }
    }

    async Task WriteInTurn(string? owner, string[] ids, string reason, Func<string, JsonNode?> convert)
    {
        await WaitForClaims(ids);
        using var held = await saveLock.Lock("Saving event data");
        // One may have begun while another event's record was written.
        await WaitForClaims(ids);
        if (owner != player || owner != SignedIn) throw new OperationCanceledException(PlayFabServerAdapter.OtherPlayerError);
        var completion = savingCompletionSource = new TaskCompletionSource();
        try { await ServerService.Server.UserData.SaveAllAsync(() => ids.ToDictionary(GetEventKey, convert), UserDataStorageType.TitleData, reason); }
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
