/*
 * Loads and saves a player's JSON documents in one of three PlayFab stores and remembers a copy of
 * what the backend was last known to hold. The single and ready-made saves lead to the
 * SaveAllAsync that takes a delegate, which runs through serverAdapter.Exclusive. A load or a
 * successful save refreshes the cache, and a failed save empties it. CheckDataCache compares a
 * document with that cache, so that callers can leave out unchanged ones.
 */
using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;
using static Lumavale.Backend.PlayFabServerAdapter;
using static Lumavale.Backend.UserDataStorageType;
using Documents = System.Collections.Generic.IReadOnlyDictionary<string, System.Text.Json.Nodes.JsonNode?>;

namespace Lumavale.Backend;

/// <inheritdoc cref="IUserDataInterface"/>
sealed partial class PlayFabUserDataAdapter(PlayFabServerAdapter serverAdapter) : IUserDataInterface
{
    /// <summary>The most characters in the report of one change.</summary>
    const int LongestDiff = 800;

    /// <summary>What the backend holds. These are copies, because a caller may go on changing its own document.</summary>
    readonly Dictionary<(UserDataStorageType, string), JsonNode?> dataCache = [];

    public async Task<Documents> LoadAllAsync(UserDataStorageType storageType, IReadOnlyList<string>? keys = null)
    {
        // An empty list means no filter, the same as null.
        if (keys is []) keys = null;
        // The keys narrow title data and files only; objects are all loaded. Title data arrives as
        // text and has to be parsed, while objects are already JSON.
        var loaded = await serverAdapter.Authenticated(async () => storageType switch
        {
            ObjectData => (await Load(ClientAPI.GetObjects)).Objects.ToDictionary(entry => entry.Key, entry => entry.Value.DataObject),
            TitleData => (await Load(() => ClientAPI.GetUserData(keys))).Data.ToDictionary(entry => entry.Key, entry => JsonHelper.Parse(entry.Value.Value)),
            _ => await LoadFiles(keys),
        });
        // A load isn't a change made by the game, so it fills the cache without a report.
        foreach (var (key, token) in loaded) UpdateDataCache(storageType, key, token, "", pushDataChangedEvent: false);
        return loaded;

        // Loads once more when the first attempt fails.
        static async Task<T> Load<T>(Func<Task<PlayFabResult<T>>> call) where T : class => (await call()).Result ?? VerifyPlayFabError(await call());
    }

    public Task SaveAsync(string key, JsonNode? data, UserDataStorageType storageType, string saveReason) =>
        SaveAllAsync(new Dictionary<string, JsonNode?> { [key] = data }, storageType, saveReason);

    /// <summary>
    /// With nothing to save, this still checks the login, but doesn't wait for a turn.
    /// </summary>
    public Task SaveAllAsync(Documents objects, UserDataStorageType storageType, string saveReason) =>
        objects.Count == 0 ? serverAdapter.VerifyLoggedIn() : SaveAllAsync(() => objects, storageType, saveReason);

    /// <summary>
    /// getObjects is called inside the exclusive section, so it can supply the state of that moment
    /// rather than that of the request.
    /// </summary>
    public Task SaveAllAsync(Func<Documents> getObjects, UserDataStorageType storageType, string saveReason) =>
        serverAdapter.Exclusive($"Save all {storageType} for {saveReason}", async () =>
        {
            // Read before the waiting below, so that RequirePlayer can notice a different player
            // afterwards.
            string? player = PlayFabAuthenticationAdapter.PlayerMasterID;
            // Turning the documents into text fixes their content: what the caller changes during
            // the waits is neither sent nor cached.
            var texts = getObjects().ToDictionary(entry => entry.Key, entry => JsonHelper.ToText(entry.Value));
            // The delegate may find nothing to save once it runs; then no request is made.
            if (texts.Count == 0) return texts;
            await PlayFabRateLimiter.WaitPlayFabReadyAsync(PlayFabRateLimiter.ApiCallType.EntityProfileUpdate);
            RequirePlayer(player);
            try
            {
                await (storageType switch
                {
                    ObjectData => Save(player, () => ClientAPI.SetObjects(texts)),
                    TitleData => Save(player, () => ClientAPI.UpdateUserData(texts)),
                    FileData => SaveFiles(texts),
                    _ => throw new InvalidOperationException($"Unrecognised storage type: {storageType}"),
                });
            }
            catch
            {
                // Nobody knows what the backend holds now.
                ClearDataCache();
                throw;
            }
            // The cache takes the text that was sent, and only after success.
            foreach (var (key, text) in texts) UpdateDataCache(storageType, key, JsonNode.Parse(text), saveReason, pushDataChangedEvent: true);
            return texts;
        }, longWaitSeconds: storageType == FileData ? 35 : 15); // a longer wait for this save's turn is logged

    /// <summary>
    /// Afterwards CheckDataCache returns true for every key until it is cached again.
    /// </summary>
    public void ClearDataCache() => dataCache.Clear();

    /// <summary>
    /// True means that the document differs or that its key isn't cached, even if the token is
    /// null.
    /// </summary>
    public bool CheckDataCache(UserDataStorageType type, string key, JsonNode? token, string? ignoredKey = null) =>
        !dataCache.TryGetValue((type, key), out var cached) || !JsonHelper.BetterDeepEquals(cached, token, ignoredKey);

    public void UpdateDataCache(UserDataStorageType type, string key, JsonNode? token, string changeReason, bool pushDataChangedEvent)
    {
        // This must come before the overwrite, because the report needs the old value. A key
        // without an entry isn't reported.
        if (pushDataChangedEvent && dataCache.TryGetValue((type, key), out var cached)) ReportChange(type, key, cached, token, changeReason);
        dataCache[(type, key)] = token?.DeepClone();
    }

    /// <summary>Saves, and tries once more at once when the connection breaks. Throws when another player has signed in meanwhile.</summary>
    static async Task Save(string? player, Func<Task<PlayFabResult<EmptyResult>>> call)
    {
        var answer = await call();
        // Only a broken connection is worth a second attempt; other errors go straight to
        // VerifyPlayFabError, as does a second failure.
        if (answer.Error?.Error == PlayFabErrorCode.ConnectionError)
        {
            RequirePlayer(player);
            answer = await call();
        }
        VerifyPlayFabError(answer);
    }

    static void ReportChange(UserDataStorageType type, string key, JsonNode? before, JsonNode? now, string reason)
    {
        if (!QVServerSettings.SettingsLoaded
            || QVServerSettings.Settings.PlayFabLoggingSettings is not { DataUploadLogsEnabled: true, DataUploadDevOnly: false } logging)
            return;
        // A cached null is skipped when differences are wanted, but with DataUploadDiff off the
        // whole new document is reported.
        if ((before == null && logging.DataUploadDiff) || JsonNode.DeepEquals(before, now)) return;
        // The event name keeps only ASCII letters and digits of the key: "a_b-1" gives
        // "Data_Changed_ab1".
        Service.Get<IServerService>().WriteTelemetryEvent(new()
        {
            ["ChangeReason"] = reason,
            ["ChangedKey"] = key,
            ["ChangedStorageType"] = type.ToString(),
            ["Changes"] = logging.DataUploadDiff ? DescribeChange(before, now, logging.DataUploadMaxDiffStringLength) : now,
        }, "Data_Changed_" + string.Concat(key.Where(char.IsAsciiLetterOrDigit)), "DataChange");
    }

    static string[] DescribeChange(JsonNode? before, JsonNode? now, int longestText) =>
        [.. JsonHelper.CompressDiff(JsonHelper.FindDiff(now, before, longestText)).Select(line => line!.ToString())
            .CutTo(LongestDiff, line => $"... Truncated (Length: {line.Length})")];
}
