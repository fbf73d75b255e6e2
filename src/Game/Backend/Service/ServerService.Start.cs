using System.Text.Json.Nodes;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.Embedded;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

// The start: sign in, download everything at once, and take over the server's settings. Services that depend on this one find all that done.
public sealed partial class ServerService : IServiceAsync, IServicePriority, ILoadingScreenService
{
    const float LittleMemoryGigabytes = 1.75f;

    static readonly LocID loginErrorTitle = "Error_NotSaved", loginErrorMessage = "Error_Connection";

    FacebookService facebookService = null!;

    public int ServicePriority => 1;
    public string EssentialsLoadingMessage { get; set; } = "Logging in...";
    public string LoadingScreenMessage => "Logging in...";
    public float PercentComplete => 0;

    public async Task InitEssentials()
    {
        if (Match3TestLevel.IsInTestLevel) return;
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(ServerService));
        instance = this;
        if (Device.MemoryMegabytes / 1024f < LittleMemoryGigabytes) LoggingSettings.DisableVerboseLogging();
        EventManager.Fire(this, new ServerInitStartEvent());
        await InitialiseServer();
        DeltaConfigService.GetDataFunc += key =>
            DeltaConfigService.UseStagingData && TitleData.GetValueOrDefault("DeltaConfigStaging") is { } staging ? staging : TitleData.GetValueOrDefault(key);
        EventManager.Fire(this, new ServerInitCompleteEvent((float)step.Duration.TotalSeconds));
        if (ServerConfig.development) TestFirebaseError().Forget("Trying out the crash reports");
        step.SendComplete();
    }

    public Task InitFinal()
    {
        if (Match3TestLevel.IsInTestLevel) return Task.CompletedTask;
        EngineLog.Written += OnLogLine;
        Server.InitFinal();
        JsonHelper.Prepare(typeof(AzureRequestCommon), typeof(AzureResponseCommon));
        if (catalogItems == null) throw new InvalidOperationException("Failed to load item catalog");
        if (!BuildMetadata.IsDebugBuild && !QVServerSettings.Settings.DebugToolsEnabled) LoggingSettings.DisableVerboseLogging();
        return Task.CompletedTask;
    }

    async Task InitialiseServer()
    {
        var step = new StartupStepRecorder("PlayFab", "PlayFabLogin");
        server = new PlayFabServerAdapter(ReloginUserAfterTokenExpiry);
        _ = EmbeddedBackend.Current; // made first, so that a slip in its content ends the start instead of being tried again
        await Insist(server.Initialise); // signs in by device, to learn the versions
        await Insist(PerformInitialLogin); // signs in the player, perhaps with another account
        step.SendComplete();

        step = new("PlayFab", "PlayFabFetchData");
        server.UpdateServerUTCTime();
        // Unlike Insist, this ends the start after an error that isn't temporary.
        await AsyncCall.TryAllowRetry(
            () => Task.WhenAll(FetchUserData(), LoadServerData()), loginErrorTitle, loginErrorMessage, AsyncCall.LoadingScreenType.None);
        step.SendComplete();

        BeginCountingDays();
        ApplyTitleData();
        if (!User.IsDevUser) return;
        RuntimeCatalogVariables.FlagAsDeveloper();
        if (User.CoreData.HasBeenDev > 1) return;
        User.CoreData.HasBeenDev = 2;
        User.SaveInBackground("Saving dev data for analytics");
    }

    /// <summary>Repeats a step until it succeeds. After any error the player is asked to try again.</summary>
    static Task Insist(Func<Task> step) =>
        AsyncCall.TryAllowRetry(step, loginErrorTitle, loginErrorMessage, AsyncCall.LoadingScreenType.None, catchAllErrors: true);

    /// <summary>Signs in with the social account that the player has chosen on this device, or else with the device's login.</summary>
    async Task PerformInitialLogin()
    {
        if (server == null) throw new InvalidOperationException("Server has not been initialised properly");
        SetUser(await LogInAsRemembered() ?? await server.Authentication.LoginAnonymous(Device.UniqueId, forceReLogin: true));
        Reporting.Attribution.SetReportParameter("PlayfabID", User.UserData.UserMasterId);
    }

    /// <summary>Keeps the <see cref="User"/> of the same player, so that a new login in the middle of a level takes nothing from under it.</summary>
    void SetUser(IUser signedIn)
    {
        if (user?.UserData.UserMasterId == signedIn.UserMasterId) user.UserData = signedIn;
        else user = new User(signedIn, Server);
    }

    static async Task FetchUserData()
    {
        var player = User;
        player.FetchPlayerTitleData();
        player.FetchStatistics();
        await Task.WhenAll(player.FetchInventory(freshFetch: false), player.FetchFastUserDataAsync());
    }

    async Task LoadServerData()
    {
        var cache = new PlayFabDataCache();
        string version = Server.ServerSettingsVersion;
        await cache.LoadCachedData(Server.CatalogVersion, version, Server.TitleData.GetAllLoadKeys());
        titleData = cache.TitleDataCache.Where(entry => entry.Value.Data != null).ToDictionary(entry => PlainKey(entry.Key), entry => entry.Value.Data);
        if (cache.CatalogCache.Data is { } catalog) catalogItems = [.. catalog.To<List<CatalogItem>>()!.Select(ReadItem).OfType<PlayFabCatalogItem>()];
        dataCache = cache;

        string PlainKey(string key) => key.StartsWith(version + "_", StringComparison.Ordinal) ? key[(version.Length + 1)..] : key;

        // An item that can't be read is left out, and the shop sells the others.
        static PlayFabCatalogItem? ReadItem(CatalogItem item)
        {
            try { return new PlayFabCatalogItem(item); }
            catch (Exception error)
            {
                EngineLog.Exception(error, $"{item?.ItemId} of the catalogue");
                return null;
            }
        }
    }

    void ApplyTitleData()
    {
        // A version is locked when the server's document doesn't mention the lock, but not when there is no document or it can't be read.
        var document = TitleData.GetValueOrDefault(QVConfig.TitleDataKey) as JsonObject;
        bool isLocked = Server.ServerSettingsVersion != "" && document != null && !document.ContainsKey(nameof(QVConfig.isVersionLocked));
        ServerConfig = TakeOver(QVConfig.TitleDataKey, new QVConfig { isVersionLocked = isLocked });
        if (ServerConfig.development) User.SetDeveloperUser();
        RemoteMapInfo = TakeOver("LevelOverrides", new MapListData());
        TakeOver("ServerSettings", QVServerSettings.Settings);
    }

    /// <summary>Fills the record from a document. A member that can't be read is logged, and keeps the value that came with the game.</summary>
    static T TakeOver<T>(string key, T record) where T : class
    {
        foreach (var (name, value) in TitleData.GetValueOrDefault(key) as JsonObject ?? [])
        {
            try { JsonHelper.Populate(new JsonObject { [name] = value?.DeepClone() ?? throw new FormatException("Nothing is no value") }, record); }
            catch (Exception error) { EngineLog.Exception(error, $"{name} in {key}"); }
        }
        return record;
    }

    /// <summary>Shows developers that both ways to report an error work.</summary>
    static async Task TestFirebaseError()
    {
        const string Message = "This is a Firebase TEST ERROR";
        await Wait.NextFrame();
        Reporting.AppPlatform.RecordException(new InvalidOperationException(Message));
        throw new InvalidOperationException(Message);
    }
}
