using Lumavale.Outside;
using Lumavale.Outside.Analytics;
using Lumavale.Outside.PlayFab;
using static Lumavale.Backend.PlayFabServerAdapter;

namespace Lumavale.Backend;

/// <summary>Signs the player in, keeps what came with the login, and renews it when it expires.</summary>
[NotPatchable]
public sealed class PlayFabAuthenticationAdapter(PlayFabServerAdapter serverAdapter, Func<Task> reLoginCallback) : IAuthenticationInterface
{
    const string RegisteredKey = "NotifRegistered";
    const string FailuresKey = "ConnectionFailedPrefCounter";
    const string FirstFailureKey = "ConnectionFailedInitialTimestamp";

    /// <summary>The network when the first login failed.</summary>
    const string FirstConnectionKey = "ConnectionFailedInitialConnection";

    const int NoNetwork = 0, LocalNetwork = 2; // 1 is a mobile network

    static readonly PlayerCombinedInfoRequest extraRequestData = PlayerCombinedInfoRequest.Everything with
    {
        TitleDataKeys = ["Versions2", "CatalogHash", "FeatureLocks"],
        ProfileConstraints = new() { ShowPushNotificationRegistrations = true, ShowLocations = true },
    };

    /// <summary>The re-login that has started the running code; null outside of one.</summary>
    readonly AsyncLocal<TaskCompletionSource?> origin = new();

    TaskCompletionSource? relogin;
    PlayFabUser? currentUser;
    DateTime? loginTokenExpiry;
    CancellationTokenSource? expiryWatch;

    /// <summary>The backend's id of the player of the last login.</summary>
    public static string? PlayerMasterID { get; private set; }

    public bool IsLoggedIn => currentUser != null;

    public IUser ActiveUser => currentUser ?? throw new InvalidOperationException("No user is currently logged in");

    public PlayerCombinedInfo? LoginResultInfo { get; private set; }

    public bool NotificationsRegistered { get => Preferences.GetInt(RegisteredKey) == 1; set => Preferences.Set(RegisteredKey, value ? 1 : 0); }

    /// <summary>The login by which the backend knows this installation.</summary>
    internal static string DeviceLogin => "Standalone-" + Device.UniqueId;

    /// <summary>True for calls that the re-login makes itself: they can't wait for its end.</summary>
    internal bool IsPartOfRelogin => relogin != null && origin.Value == relogin;

    internal bool MustWaitForRelogin => relogin != null && !IsPartOfRelogin;

    /// <summary>Never true while a developer has shifted the clock.</summary>
    bool HasExpired => serverAdapter.ServerTimeDownloaded && serverAdapter.ServerTimeUTCNowNoDebug > loginTokenExpiry && FakeTimeHours == 0;

    /// <summary>Unlike <see cref="PlayFabServerAdapter.ClientAPI"/>, also there before the first login.</summary>
    static PlayFabClient Client => PlayFabClient.Current;

    public async Task<IUser> LoginAnonymous(string userId, bool forceReLogin = false, bool useCustomId = false)
    {
        if (!forceReLogin && currentUser != null) return currentUser;
        string login = useCustomId ? userId : DeviceLogin;
        return await LogIn(Client.LoginWithCustomID(login, createAccount: true, extraRequestData), IUser.LoginTypes.Anonymous);
    }

    public Task<IUser> LoginFacebook(string accessToken, bool createNewAccount) =>
        LogIn(Client.LoginWithFacebook(accessToken, createNewAccount, extraRequestData), IUser.LoginTypes.Facebook);

    public Task<IUser> LoginApple(string identityToken, bool createNewAccount) =>
        LogIn(Client.LoginWithApple(identityToken, createNewAccount, extraRequestData), IUser.LoginTypes.Apple);

    public Task<AccountLinkResult> LinkFacebookAccount(string accessToken) => Link(() => ClientAPI.LinkFacebookAccount(accessToken));

    public Task<AccountLinkResult> LinkAppleAccount(string identityToken) => Link(() => ClientAPI.LinkApple(identityToken));

    public async Task<string?> FindPlayer(IUser.LoginTypes network, string token)
    {
        var answer = network == IUser.LoginTypes.Apple
            ? await Client.LoginWithApple(token, createAccount: false, isTrial: true)
            : await Client.LoginWithFacebook(token, createAccount: false, isTrial: true);
        return answer.Error?.Error == PlayFabErrorCode.AccountNotFound ? null : VerifyPlayFabError(answer).PlayFabId;
    }

    public async Task RegisterPushNotifcations(string deviceToken)
    {
        if (LoginResultInfo?.PlayerProfile?.PushNotificationRegistrations is { Count: > 0 } && NotificationsRegistered) return;
        await serverAdapter.Authenticated(async () => VerifyPlayFabError(await ClientAPI.AndroidDevicePushNotificationRegistration(deviceToken)));
        NotificationsRegistered = true;
    }

    public void ForceLoginTokenExpiry() => loginTokenExpiry = DateTime.MinValue;

    /// <summary>Renews a login that has expired. All callers share one re-login.</summary>
    /// <param name="isOver">True when the backend has said that the session is over.</param>
    internal async Task VerifyLoggedIn(bool isOver = false)
    {
        bool mustRenew = isOver || HasExpired;
        if (IsPartOfRelogin || (relogin == null && !mustRenew)) return;
        string? player = PlayerMasterID;
        await (relogin?.Task ?? Relogin());
        RequirePlayer(player);
    }

    async Task Relogin()
    {
        var shared = new TaskCompletionSource();
        relogin = shared;
        origin.Value = shared;
        expiryWatch?.Cancel();
        // The answer of a write that is under way must not come after the data of the new login.
        await WaitForPlayFabLock();
        currentUser = null;
        var work = reLoginCallback();
        await work.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        relogin = null;
        shared.SetFromTask(work);
        await shared.Task;
    }

    /// <summary>A failed social login isn't logged as an error, because the account may be unknown.</summary>
    async Task<IUser> LogIn(Task<PlayFabResult<LoginResult>> call, IUser.LoginTypes type)
    {
        var answer = await call;
        CheckForLoginConnectionIssue(answer.Error);
        var result = VerifyPlayFabError(answer, logError: type == IUser.LoginTypes.Anonymous) ?? throw Incomplete("result is null");
        var token = result.EntityToken ?? throw Incomplete("result.EntityToken is null");
        var entity = token.Entity ?? throw Incomplete("result.EntityToken.Entity is null");
        if (result.InfoResultPayload is not { AccountInfo: { TitleInfo: { } title } account } info) throw Incomplete("account info null");

        var user = new PlayFabUser(result.PlayFabId, entity.Id, result.NewlyCreated, account.Created, type) { DisplayName = title.DisplayName };
        currentUser = user;
        LoginResultInfo = info;
        loginTokenExpiry = token.TokenExpiration;
        PlayerMasterID = result.PlayFabId;
        info.PlayerProfile ??= await FetchProfile(result.PlayFabId);
        expiryWatch?.Cancel();
        expiryWatch = new();
        AutoRelogin(expiryWatch.Token).Forget("Renewing the login");
        return user;

        InvalidOperationException Incomplete(string what) => new($"PlayFab {type.ToString().ToLowerInvariant()} login {what}");
    }

    static async Task<PlayerProfile?> FetchProfile(string playerId)
    {
        try
        {
            var fetched = await AsyncCall.TryAllowRetry(
                async () => VerifyPlayFabError(await Client.GetPlayerProfile(playerId, extraRequestData.ProfileConstraints), logError: false),
                "Error_NotSaved", "Error_Connection", AsyncCall.LoadingScreenType.None);
            return fetched.Result!.PlayerProfile;
        }
        catch (Exception cause)
        {
            var error = new Exception("Failed to fetch profile, ignoring.. ", cause);
            EngineLog.Exception(error);
            Reporting.AppPlatform.RecordException(error);
            return null;
        }
    }

    async Task AutoRelogin(CancellationToken token)
    {
        if (await Wait.Until(() => HasExpired && relogin == null && GameFrameworkBootstrapper.FrameworkInitialised, token).OrCancelled()) return;
        // In a level the blocker would swallow the player's move. Calls to the backend wait for the login anyway.
        var screen = GameFSM.FSM.IsInState("Match3") ? AsyncCall.LoadingScreenType.None : AsyncCall.LoadingScreenType.PurchaseBlocker;
        await AsyncCall.Try(Relogin(), showErrorPopupOnFail: false, screen, rethrowException: false);
    }

    Task<AccountLinkResult> Link(Func<Task<PlayFabResult<EmptyResult>>> call) => serverAdapter.Authenticated(async () =>
    {
        var answer = await call();
        if (answer.Error?.Error == PlayFabErrorCode.AccountAlreadyLinked) return AccountLinkResult.AccountAlreadyHasLink;
        VerifyPlayFabError(answer);
        return AccountLinkResult.Successful;
    });

    /// <summary>Counts the logins that failed in an outage, also in earlier runs, and reports them once a login succeeds.</summary>
    void CheckForLoginConnectionIssue(PlayFabError? error)
    {
        int failures = Preferences.GetInt(FailuresKey);
        long now = TimeUtils.ToUnixSeconds(OutsideWorld.UtcNow);
        if (error?.Error == PlayFabErrorCode.ServiceUnavailable)
        {
            if (failures == 0)
            {
                Preferences.Set(FirstConnectionKey, Device.IsOnline ? LocalNetwork : NoNetwork);
                Preferences.Set(FirstFailureKey, $"{now}");
            }
            Preferences.Set(FailuresKey, failures + 1);
            Preferences.Save();
        }
        else if (error == null && failures != 0)
        {
            long first = long.TryParse(Preferences.GetString(FirstFailureKey), out long stored) ? stored : 0;
            EventManager.Fire(this, new LoginFailedEvent((int)(now - first), failures));
            Preferences.Delete(FailuresKey);
            Preferences.Save();
        }
    }

    [BeforeFirstScene]
    static void Init() => PlayerMasterID = null;
}
