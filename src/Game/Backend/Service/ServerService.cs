using System.Text.Json.Nodes;
using Lumavale.Meta;
using Lumavale.Outside;

namespace Lumavale.Backend;

/// <summary>
/// The one way into the backend: <see cref="User"/> is the player, <see cref="Server"/> the backend, <see cref="GetCatalogItem"/> its catalogue. They
/// throw until the start has got that far. Code that may run earlier checks <see cref="Ready"/> or <see cref="UserLoggedIn"/> first.
/// </summary>
[NotPatchable]
[DependsOn(typeof(FacebookService))]
public sealed partial class ServerService : IServerService
{
    const string NoUser = "No user is currently logged in", NotInitialised = "Server manager instance has not been initialised";

    static ServerService? instance;

    IServerInterface? server;
    User? user;
    IReadOnlyDictionary<string, JsonNode?>? titleData;
    PlayFabDataCache? dataCache;
    int shownPurchaseBlockerCount;

    public static bool Ready => instance?.server != null;

    public static bool UserLoggedIn => instance?.user != null;

    /// <summary>True when somebody is signed in and is a developer.</summary>
    public static bool IsDeveloper => instance?.user is { IsDevUser: true };

    /// <summary>The signed-in player. It is another object once another player has signed in.</summary>
    public static User User => instance?.user ?? throw new InvalidOperationException(NoUser);

    public static IServerInterface Server => instance?.server ?? throw new InvalidOperationException(NotInitialised);

    /// <summary>The published documents, by their names without the version.</summary>
    public static IReadOnlyDictionary<string, JsonNode?> TitleData => instance?.titleData ?? throw new InvalidOperationException(NotInitialised);

    public static PlayFabDataCache? DataCache => Ready ? instance!.dataCache : throw new InvalidOperationException(NotInitialised);

    public static QVConfig ServerConfig { get; set; } = new();

    public static MapListData RemoteMapInfo { get => field ??= new(); set; }

    /// <summary>The server's time; the device's time when there is no backend.</summary>
    public DateTime ServerTimeUTCNow => server?.ServerTimeUTCNow ?? OutsideWorld.UtcNow;

    public string AssetVersion { get; set; } = "";

    public int SCPurchasableModifierIndex => unchecked((int)(IRemoteConfigService.Find(RemoteConfigKeys.PriceModifier)?.LongValue ?? 0));

    /// <summary>The change to coin prices that a remote value chooses; 0 when none does. No price goes by it yet.</summary>
    public float SCPurchasableModifier
    {
        get
        {
            // Without a remote value, SCPurchasableModifierIndex would choose the first change.
            long index = IRemoteConfigService.Find(RemoteConfigKeys.PriceModifier)?.LongValue ?? -1;
            return index is >= 0 and <= int.MaxValue ? QVServerSettings.Settings.SCPurchaseCostModifier.ElementAtOrDefault((int)index) : 0;
        }
    }

    bool IServerService.UserLoggedIn => UserLoggedIn;
    IQVUser IServerService.User => User;
    IServerInterface IServerService.Server => Server;
    MapListData IServerService.MapListData => RemoteMapInfo;

    static ServerService Instance => instance ?? throw new InvalidOperationException("No server has been made yet");

    public void ShowPurchaseBlocker()
    {
        var panels = Service.Get<UIPanelService>();
        if (++shownPurchaseBlockerCount == 1 || !panels.ActivePanels.Contains(UIPanelIds.PurchaseBlocker)) panels.Show(UIPanelIds.PurchaseBlocker);
    }

    public void HidePurchaseBlocker()
    {
        if (shownPurchaseBlockerCount == 0) EngineLog.Error("Loading hidden too many times!");
        else if (--shownPurchaseBlockerCount == 0) Service.Get<UIPanelService>().Hide(UIPanelIds.PurchaseBlocker);
    }

    /// <inheritdoc cref="AsyncCall.ShowErrorPopup"/>
    public static Task<string> ShowErrorPopup(LocSubstring message) => AsyncCall.ShowErrorPopup(message);

    /// <summary>A hash that is the same on every device and on the backend.</summary>
    public static int GetStableServerHash(string? text) => (text ?? "").Aggregate(0, (hash, character) => unchecked(hash * 31 + character));

    [BeforeFirstScene]
    static void Init()
    {
        instance = null;
        ServerConfig = new();
        RemoteMapInfo = null!; // made anew when it is next read, as it needs the settings
        OnReFetch = null;
        EngineLog.Written -= OnLogLine;
    }
}
