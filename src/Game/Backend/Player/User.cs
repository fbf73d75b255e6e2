using System.Text.Json;
using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>
/// The signed-in player: records, inventory and statistics, as the backend holds them. This file loads and saves the records; the others call the
/// backend's functions, keep the inventory and write notes. Records and inventory are replaced by new objects as they arrive, so don't hold on to one.
/// </summary>
[NotPatchable]
public sealed partial class User : IQVUser
{
    const float SecondsBetweenReadings = 5;

    /// <summary>The JSON names of the members that no function writes.</summary>
    internal static readonly string[] OwnCoreMembers =
        ["ControlScheme", "d", "CompletedFTUEs", "LastFivePurchasePrices", "LastPurchaseTimeStamp", "PlayerStoreSegment", "PlayTime", "consent"];

    /// <inheritdoc cref="OwnCoreMembers"/>
    internal static readonly string[] OwnSecondaryMembers = ["DAW", "LLT", "LSS", "LSU"];

    readonly IServerInterface serverInterface;
    readonly StoredRecord<UserCoreData> core = new(PlayerDataKeys.CoreData, OwnCoreMembers);
    readonly StoredRecord<UserSecondaryCoreData> secondary = new(PlayerDataKeys.SecondaryCoreData, OwnSecondaryMembers);

    readonly RecordFreshness freshness = new();

    /// <summary>How often each kind of reading has begun in the background.</summary>
    readonly Dictionary<string, int> readings = [];

    public User(IUser userData, IServerInterface serverInterface)
    {
        UserData = userData;
        this.serverInterface = serverInterface;
        Currency = new(this);
        if (BuildMetadata.IsDebugBuild) SetDeveloperUser(); // until the statistics say who is one
        serverInterface.UserData.ClearDataCache();
        RegisterUpdaters();
        EventManager.Listen<CloudscriptErrorEvent>(DoubtEverything);
    }

    /// <summary>The account: its id, name and kind of login. The records lie behind <see cref="IServerInterface.UserData"/>.</summary>
    public IUser UserData { get; internal set; }

    public UserCoreData CoreData { get => core.Value; set => core.Value = value; }
    public UserSecondaryCoreData SecondaryCoreData { get => secondary.Value; set => secondary.Value = value; }
    public DevData DevData { get; set; } = new();

    /// <summary>The game doesn't read this.</summary>
    public Monetisation Monetisation { private get; set; } = new();

    /// <summary>Statistics by name; null before they are fetched.</summary>
    public Dictionary<string, StatisticValue>? LoadedStatistics { get; private set; }

    /// <summary>The player's keys and values as they were at the last login.</summary>
    public IReadOnlyDictionary<string, JsonObject>? DownloadedUserData { get; private set; }

    public bool IsDevUser { get; set; }
    public bool IsNewUser => CoreData.Match3Level == 1;
    public int CurrentMatch3Level => CoreData.Match3Level;
    public int CurrentWeddingId => CoreData.WeddingId;
    public int CurrentStreak => CoreData.WinStreak;
    public int TasksCompleteCount => CoreData.CompletedTasks.Count;

    SecondaryCoreData IQVUser.SecondaryCoreData => SecondaryCoreData;

    bool IsSignedIn => ServerService.UserLoggedIn && ServerService.User == this;

    public void SetDeveloperUser()
    {
        IsDevUser = true;
        EventManager.Fire(this, new DeveloperSignedInEvent());
    }

    // ---- Fetching ----

    /// <summary>Loads the records. Changes that are not saved yet are kept.</summary>
    public Task FetchFastUserDataAsync() => freshness.Renew(() => serverInterface.UserData.LoadAllAsync(UserDataStorageType.ObjectData), objects =>
    {
        core.TakeLoaded(objects.GetValueOrDefault(core.Key));
        secondary.TakeLoaded(objects.GetValueOrDefault(secondary.Key));
        DevData = objects.GetValueOrDefault("Dev").To<DevData>() ?? new();
    });

    /// <summary>Reads records and inventory again in the background, because a function may have changed anything.</summary>
    void DoubtEverything()
    {
        freshness.Doubt();
        if (!IsSignedIn) return;
        FetchInventoryOnError();
        ReadUntilItComes(nameof(FetchFastUserDataAsync), FetchFastUserDataAsync);
    }

    /// <summary>Reads in the background until that succeeds. A later reading of the same kind takes over, so that they don't pile up in a long outage.</summary>
    void ReadUntilItComes(string kind, Func<Task> read)
    {
        int number = readings.GetValueOrDefault(kind) + 1;
        readings[kind] = number;
        Insist().Forget(kind);

        async Task Insist()
        {
            while (readings[kind] == number && IsSignedIn)
            {
                var reading = await AsyncCall.Try(read(), showErrorPopupOnFail: false, AsyncCall.LoadingScreenType.None, rethrowException: false);
                if (reading.Successful) return;
                await Wait.RealSeconds(SecondsBetweenReadings);
            }
        }
    }

    /// <summary>
    /// Takes the keys and values that came with the last login. An event's record that can't be read is left out, and begins anew; only
    /// <see cref="Monetisation"/> must be readable.
    /// </summary>
    public void FetchPlayerTitleData()
    {
        Dictionary<string, JsonObject> records = [];
        foreach (var (key, stored) in serverInterface.Authentication.LoginResultInfo!.UserData)
        {
            try { records[key] = JsonHelper.Parse(stored.Value) as JsonObject ?? throw new JsonException($"{key} is no JSON object"); }
            catch (JsonException) when (key != nameof(Monetisation)) { EngineLog.Error($"The record {key} can't be read: {stored.Value}"); }
        }
        DownloadedUserData = records;
        Monetisation = DownloadedUserData.GetValueOrDefault(nameof(Monetisation)).To<Monetisation>() ?? new();
    }

    /// <summary>Takes the last login's statistics, which can mark a developer.</summary>
    public void FetchStatistics()
    {
        LoadedStatistics = null;
        IsDevUser = false;
        if (serverInterface.Authentication.LoginResultInfo?.PlayerStatistics is not { } statistics) return;
        LoadedStatistics = [];
        foreach (var statistic in statistics) LoadedStatistics[statistic.StatisticName] = statistic with { };
        if (LoadedStatistics.GetValueOrDefault("isDev") is not { Value: >= 1 }) return;
        SetDeveloperUser();
        RuntimeCatalogVariables.FlagAsDeveloper();
    }

    // ---- Saving ----

    /// <summary>Saves both records, as they are when the save has its turn.</summary>
    public async Task SaveCoreDataAsync(string saveReason, bool onlySaveIfChanged = true)
    {
        await Save(saveReason, () => new Dictionary<string, JsonNode?> { [core.Key] = core.ToJson(), [secondary.Key] = secondary.ToJson() }
            .Where(record => !onlySaveIfChanged || HasChanged(record))
            .ToDictionary());
        EventManager.Fire(this, new UserDataUpdatedEvent());

        bool HasChanged(KeyValuePair<string, JsonNode?> record) =>
            serverInterface.UserData.CheckDataCache(UserDataStorageType.ObjectData, record.Key, record.Value);
    }

    /// <summary>Saves changes while the game goes on, and asks the player when the connection fails. The save is dropped once another player has signed in.</summary>
    public void SaveInBackground(string saveReason) => AsyncCall.TrySaveProgress(async () =>
    {
        try { await SaveCoreDataAsync(saveReason); }
        catch (InvalidOperationException) when (!IsSignedIn) { }
    }, AsyncCall.LoadingScreenType.None, rethrowException: false).Forget();

    public Task SaveSecondaryData() => Save("Secondary Data Update", () => new() { [secondary.Key] = secondary.ToJson() });

    async Task Save(string reason, Func<Dictionary<string, JsonNode?>> getRecords)
    {
        if (!freshness.AreLoaded) return;
        Dictionary<string, JsonNode?>? saved = null;
        while (saved == null)
        {
            RequireSignedIn();
            if (freshness.AreInDoubt) await FetchFastUserDataAsync();
            await serverInterface.UserData.SaveAllAsync(TakeRecords, UserDataStorageType.ObjectData, reason);
        }
        freshness.WriteEnded();
        if (saved.TryGetValue(core.Key, out var record)) core.WasSaved(record);
        if (saved.TryGetValue(secondary.Key, out record)) secondary.WasSaved(record);

        // Called when the save has its turn, and once more if it has to log in again. Records in doubt are not saved.
        Dictionary<string, JsonNode?> TakeRecords()
        {
            saved = freshness.AreInDoubt || !IsSignedIn ? null : getRecords();
            return saved ?? [];
        }
    }

    void RequireSignedIn()
    {
        if (!IsSignedIn) throw new InvalidOperationException(PlayFabServerAdapter.OtherPlayerError);
    }
}
