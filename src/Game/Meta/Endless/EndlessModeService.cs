using System.Text.Json.Nodes;
using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Services;
using static Lumavale.Match3.EndlessModeLevelChainDifficulties;

namespace Lumavale.Meta;

/// <summary>
/// The endless mode, a contest for players who have won every level. A player joins one period, which is a version of the leaderboard, and claims a
/// prize when it is over. The backend keeps score and round. <c>EndlessModeService.Leaderboard.cs</c> reads the leaderboard.
/// </summary>
[DependsOn(typeof(ServerService))]
public sealed partial class EndlessModeService : Component, IEndlessModeService, IServiceAsync, IServicePriority
{
    public const int NoVersion = -1;

    const string PersistentStateKey = "EndlessModePersistentState";
    static readonly LocID errorTitle = "Error_Title", errorMessage = "Error_NotSaved";

    bool eventOver, debugClaim;

    /// <summary>Groups of the interface, see <see cref="BaseUIGroupSwapper"/>.</summary>
    public required string EndlessModeOnGroup, EndlessModeOffGroup, InMatch3UIGroup, NotInMatch3UIGroup;
    public required Match3LevelTrack EndlessModeLevelTrack { get; set; }
    public EndlessModeLevelChainDifficulties[] LevelChainDifficultyOrder { get; set; } =
        [easy, medium, medium, hard, easy, medium, medium, superHard, easy, medium];
    public string EssentialsLoadingMessage { get; set; } = "";
    public int OverrideLevelChainStatVersion { get; set; } = NoVersion;

    /// <summary>True when the hub is to open the leaderboard at the next visit.</summary>
    [NotAuthored]
    public bool ShowLeaderboardFlag { get; set; }

    public bool IsEndlessModeActive { get; private set; }

    /// <summary>True when the game has started with the mode switched on.</summary>
    public bool StartedInEndlessModeFlag { get; private set; }

    /// <summary>Like <see cref="CurrentCachedStatVersion"/>, but it stays after the prize has been claimed.</summary>
    public int LastCachedStatVersion { get; private set; }

    /// <summary>The leaderboard's version of the period that the player has joined; <see cref="NoVersion"/> for none.</summary>
    public int CurrentCachedStatVersion => ServerService.UserLoggedIn ? ServerService.User.CoreData.EndlessStatVersion : NoVersion;

    /// <summary>True when the player has joined a period.</summary>
    public bool IsEndlessModeUnlocked => CurrentCachedStatVersion != NoVersion;

    /// <summary>True when the player's period is over. An end that is not known yet doesn't count as past.</summary>
    public bool CanClaim => IsEndlessModeUnlocked && (eventOver || IsPastEnd);

    public bool PersistentState => Preferences.GetInt(PersistentStateKey) == 1;

    public int ServicePriority => 1;

    bool IsPastEnd => EventEndTime != default && Now > EventEndTime;

    static DateTime Now => Service.Get<IServerService>().ServerTimeUTCNow;

    public async Task InitEssentials()
    {
        BaseUIGroupSwapper.SetUIGroup(EndlessModeOffGroup);
        RefreshMatch3UIGroup(GameFSM.FSM.CurrentState);
        GameFSM.FSM.OnStateEntered += RefreshMatch3UIGroup;
        if (Match3TestLevel.IsInTestLevel) return;

        ServerService.OnReFetch += TakeUpPlayer;
        User.CustomUpdaterCallbacks[CommonResponseKeys.EndlessClaimableUpdate] = UpdateEventOver;
        LastCachedStatVersion = CurrentCachedStatVersion;
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(EndlessModeService));
        if (IsEndlessModeUnlocked) await TakeUpPlayer();
        step.SendComplete();
    }

    public Task InitFinal()
    {
        EventManager.Listen<NotificationEvents.NotificationBuilderRequest>(RemindOfLastDay);
        QVAnalyticsService.OnFillDefaultParameters += FillAnalytics;
        return Task.CompletedTask;
    }

    public void ToggleEndlessMode()
    {
        IsEndlessModeActive = !IsEndlessModeActive;
        BaseUIGroupSwapper.SetUIGroup(IsEndlessModeActive ? EndlessModeOnGroup : EndlessModeOffGroup);
        if (IsEndlessModeActive) Service.Get<UIPanelService>().Show(UIPanelIds.EndlessBackground);
        else Service.Get<UIPanelService>().Hide(UIPanelIds.EndlessBackground);
        Preferences.Set(PersistentStateKey, IsEndlessModeActive ? 1 : 0);
    }

    public void SwitchOff()
    {
        if (IsEndlessModeActive) ToggleEndlessMode();
    }

    public void RestoreEndlessState()
    {
        if (!PersistentState || !IsEndlessModeUnlocked || IsEndlessModeActive) return;
        ToggleEndlessMode();
        StartedInEndlessModeFlag = true;
    }

    /// <summary>Joins the period that is running.</summary>
    public Task StartEndlessMode()
    {
        return AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, Join());

        async Task Join()
        {
            eventOver = false;
            var user = ServerService.User;
            await AsyncCall.TryAllowRetry(
                () => user.RunGenericUpdateServerScript(Backend.StartEndlessMode.FunctionName, new Backend.StartEndlessMode.Request()),
                errorTitle, errorMessage, AsyncCall.LoadingScreenType.PurchaseBlocker, allowCancel: true);
            FailedLeaderboard = false;
            LastCachedStatVersion = CurrentCachedStatVersion;
            await TryRefreshLeaderboard();
        }
    }

    /// <summary>Claims the prize. Afterwards the player is in no period.</summary>
    public async Task<ClaimEndlessMode.Response> ClaimRewards()
    {
        var user = ServerService.User;
        var request = new ClaimEndlessMode.Request { debugForceClaim = debugClaim };
        var answer = await AsyncCall.TryAllowRetry(
            () => user.RunGenericUpdateServerScript<ClaimEndlessMode.Response>(ClaimEndlessMode.FunctionName, request),
            errorTitle, errorMessage, AsyncCall.LoadingScreenType.None);
        debugClaim = false;
        await TryRefreshLeaderboard();
        var response = answer.Result ?? throw new InvalidOperationException("No reward structure!");
        if (Service.TryGet<IQVAnalyticsService>() is { } analytics)
            analytics.RecordTransaction(
                "endlessModeLeaderboard", "endlessModeLeaderboard", isSink: false, TransactionKind.TRADE,
                analytics.ProductFromServerResponse(response), new AnalyticsProduct());
        return response;
    }

    /// <summary>For developers: the period ends in ten seconds.</summary>
    public void SetDebugClaim() => (debugClaim, EventEndTime) = (true, Now.AddSeconds(10));

    /// <summary>Reads everything anew, as another player may have signed in. If the leaderboard can't be read, the game goes on without it.</summary>
    async Task TakeUpPlayer()
    {
        LastCachedStatVersion = CurrentCachedStatVersion;
        if (!IsEndlessModeUnlocked) SwitchOff();
        try { await FetchUserLeaderboardData(); }
        catch (Exception error) { EngineLog.Exception(error, "Reading the endless leaderboard"); }
    }

    void UpdateEventOver(JsonNode token)
    {
        if (token is not JsonValue value || !value.TryGetValue(out bool isOver))
            throw new InvalidOperationException("Token is not boolean for CustomUpdaterCallbackEndlessClaimable");
        eventOver = isOver;
    }

    void RefreshMatch3UIGroup(BaseState? state) => BaseUIGroupSwapper.SetUIGroup(state?.Name == "Match3" ? InMatch3UIGroup : NotInMatch3UIGroup);

    void RemindOfLastDay(object sender, NotificationEvents.NotificationBuilderRequest request)
    {
        var untilLastDay = EventEndTime - Now - TimeSpan.FromDays(1);
        if (IsEndlessModeUnlocked && !eventOver && untilLastDay >= TimeSpan.Zero)
            request.Add("endless_ending_24hour", PushNotificationService.LocalNow + untilLastDay, "Notification_EndlessLastDay");
    }

    void FillAnalytics(Dictionary<string, object?> parameters, object? context)
    {
        parameters.Offer("currentCompetitionEventEndDate", EventEndTime.ToString("O"));
        parameters.Offer("currentCompetitionEventVersion", LastCachedStatVersion);
        parameters.Offer("currentCompetitionEventRank", LeaderboardPlacement);
        if (!ServerService.UserLoggedIn) return;
        var user = ServerService.User;
        int round = user.CoreData.EndlessRound;
        parameters.Offer("currentCompetitionRound", round);
        parameters.Offer("trophies", user.LoadedStatistics?.GetValueOrDefault(StatisticKeys.EndlessScore)?.Value ?? -1);
        parameters.Offer("match3EndlessIndex", round);
        parameters.Offer("match3IsEndless", IsEndlessModeActive);
        if (!parameters.IsRequested("match3EndlessRealLevelIndex") && !parameters.IsRequested("match3EndlessDifficulty")) return;
        int number = IsEndlessModeActive ? round : user.CurrentMatch3Level;
        var level = CoreAnalyticsEvents.Started<GameSpecificMatch3LevelService>()?.GetLevelCache(number);
        parameters.Offer("match3EndlessRealLevelIndex", level?.LevelID);
        parameters.Offer("match3EndlessDifficulty", level?.EndlessModeLevelChainDifficulty.ToString());
    }
}
