namespace Lumavale.Backend;

// What happens again and again while the game runs: a new day, a new login, a new download of the player's data.
public sealed partial class ServerService
{
    DateTime midnight;

    public delegate Task ReFetchDelegate();

    /// <summary>Raised when the player's data has been downloaded again; it may be another player's. The re-fetch waits for all listeners.</summary>
    public static event ReFetchDelegate? OnReFetch;

    /// <summary>Downloads the player's data again. Inventory, statistics and the records of events come from the last login, so call this right after one.</summary>
    public async Task ReFetchAllUserData(CancellationToken cancellationToken = default)
    {
        if (user == null) throw new InvalidOperationException("User must not be null at this point");
        await FetchUserData();
        if (ServerConfig.development) user.SetDeveloperUser();
        if (cancellationToken.IsCancellationRequested) return;
        await Task.WhenAll((OnReFetch?.GetInvocationList() ?? []).Cast<ReFetchDelegate>().Select(callback => callback()));
        existingErrors.Clear(); // each error may be reported to the backend once more
        EventManager.Fire(this, new UserDataUpdatedEvent());
    }

    /// <summary>Deletes the player's progress, for developers.</summary>
    public static async Task ClearSaveData()
    {
        var service = Instance;
        await Server.ServerScript.ExecuteFunctionAsync(Backend.ClearSaveData.FunctionName, null);
        // The old record must not be saved again, whatever fails from here on.
        service.user = new User(User.UserData, Server);
        await Insist(async () => service.SetUser(await service.LogIn(User.UserData.LoginType)));
        await Insist(() => service.ReFetchAllUserData());
    }

    /// <summary>Marks the player as a developer on the backend, which decides whether they may.</summary>
    public async Task FlagAsDevUser()
    {
        if (!Ready || !Server.Authentication.IsLoggedIn || User.IsDevUser) return;
        await Server.ServerScript.ExecuteFunctionAsync("Standard-FlagUserAsDev", new() { ["deviceId"] = Device.UniqueId }, allowTelemetry: true);
        User.SetDeveloperUser();
    }

    public Task MigrateUserSaveData() =>
        throw new NotSupportedException("User save version does not match the current one. We have not handled migrating user save data yet");

    async Task ReloginUserAfterTokenExpiry()
    {
        var login = await AsyncCall.TryAllowRetry(
            PerformInitialLogin, loginErrorTitle, loginErrorMessage, AsyncCall.LoadingScreenType.None, rethrowException: false, catchAllErrors: true);
        if (!login.Successful)
        {
            EngineLog.Error($"Re-login failed, login result: {login.Successful}. Quitting App.");
            App.Quit(); // only a request: the player's data is still fetched
        }
        await Insist(async () =>
        {
            try { await ReFetchAllUserData(); }
            catch (PlayFabAPIException error) when (error.IsSessionOver)
            {
                // The new session is over, too, because the device slept meanwhile. No other code renews it before this method has ended.
                await PerformInitialLogin();
                await ReFetchAllUserData();
            }
        });
    }

    void BeginCountingDays()
    {
        var record = User.SecondaryCoreData;
        var now = ServerTimeUTCNow;
        // A last login that lies in the future was dated by a wrong clock, and says nothing about the day.
        bool isLastLoginKnown = record.CurrentLastLoginTick > 0 && record.CurrentLastLoginTick < now.Ticks;
        var lastLogin = isLastLoginKnown ? new DateTime(record.CurrentLastLoginTick) : now;
        midnight = lastLogin.Date.AddDays(1);
        record.CurrentLastLoginTick = now.Ticks;
        // Before the hub is entered: told later, a new day at the start would run the hub's popups a second time.
        FrameLoop.Each(FramePoint.Input, QueryNewDay);
    }

    void QueryNewDay()
    {
        var now = ServerTimeUTCNow;
        // The event waits until the game has started, so that every listener hears it.
        if (now <= midnight || !GameFrameworkBootstrapper.FrameworkInitialised) return;
        User.SecondaryCoreData.CurrentLastLoginTick = now.Ticks;
        midnight = now.Date.AddDays(1);
        EventManager.Fire(this, new NewDayEvent());
    }
}
