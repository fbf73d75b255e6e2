using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.LevelFlow;

/// <summary>
/// The record of the signed-in player. Everything that grants or spends is a call to the backend, and only its answer changes what the player owns. This file
/// is about levels, the other one about boosters.
/// </summary>
public sealed partial class QVMatch3API : BaseMatch3API
{
    const string WinStreakFlagKey = nameof(UnlockedWinStreakFlag);

    /// <summary>Raised before the report of a won level is sent; listeners may add to it.</summary>
    public event Action<CompleteLevel.Request, Match3CompleteLevelData>? OnFillLevelCompleteRequest;

    public override IPlayerMatch3Data PlayerData => User.CoreData;

    public override bool UnlockedWinStreakFlag { get => Preferences.GetInt(WinStreakFlagKey) == 1; set => Preferences.Set(WinStreakFlagKey, value ? 1 : 0); }

    /// <summary>True when the last win has unlocked the power-ups.</summary>
    public bool UnlockedPowerupsFlag { get; set; }

    /// <summary>For developers: the first of the levels that are played over and over; 0 when unset.</summary>
    public int ReplayLevelStart { get; set; }

    /// <summary>For developers: the last of these levels; 0 when unset.</summary>
    public int ReplayLevelEnd { get; set; }

    static User User => ServerService.User;

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static IQVAnalyticsService? Analytics => Service.TryGet<IQVAnalyticsService>();

    public override void Initialize() => OnFillLevelCompleteRequest = null;

    public override DateTime GetUTCTime() => ServerService.Server.ServerTimeUTCNow;

    public override Task SaveMatch3Data() => Guarded(user => user.SaveCoreDataAsync("Save match3 data"), AsyncCall.LoadingScreenType.None);

    public override int ResetWinStreak()
    {
        int streak = User.CoreData.WinStreak;
        User.CoreData.TotalWinStreak = 0;
        User.CoreData.WinStreak = 0;
        return streak;
    }

    public override int IncrementLevelAttempts() => ++User.CoreData.Match3LevelAttempts;

    public override int ResetLevelAttempts() => User.CoreData.Match3LevelAttempts = 0;

    /// <summary>For developers.</summary>
    public Task SetLevel(int level) => User.Debug_SetMatch3LevelAsync(level);

    public override async Task LevelComplete(Match3CompleteLevelData completeLevelData)
    {
        var endless = Service.TryGet<IEndlessModeService>();
        var request = MakeReport(completeLevelData);
        // The first round brings the player onto the leaderboard, which the hub then shows.
        if (request is { isEndlessLevel: true, expectedLevel: 1 }) endless!.ShowLeaderboardFlag = true;
        OnFillLevelCompleteRequest?.Invoke(request, completeLevelData);

        CompleteLevel.Response? response = null;
        await Guarded(
            async user => response = await user.RunGenericUpdateServerScript<CompleteLevel.Response>(CompleteLevel.FunctionName, request),
            AsyncCall.LoadingScreenType.None);

        int next = User.CurrentMatch3Level;
        bool isPastReplay = ReplayLevelEnd != 0 && next > ReplayLevelEnd;
        if (ReplayLevelStart != 0 && (next < ReplayLevelStart || isPastReplay)) await SetLevel(ReplayLevelStart);
        UnlockedPowerupsFlag = response?.unlockedPowerups ?? false; // the embedded backend always answers false
        UnlockedWinStreakFlag = !request.isEndlessLevel && request.expectedLevel == request.streakUnlockLevel - 1;
        if (endless is { IsEndlessModeUnlocked: true })
        {
            // The leaderboard needs a moment to count the new score.
            await Wait.Seconds(1);
            endless.TryRefreshLeaderboard().Forget();
        }
        Match3PreferencesGetSet.ResetLoseStreak();
        ResetLevelAttempts();
        RecordWin(request, completeLevelData);
    }

    /// <summary>Charges the price of the level's next continue, whatever <paramref name="continuesUsed"/> says.</summary>
    public override async Task ContinueLevel(int continuesUsed)
    {
        var before = User.FetchedInventory;
        var request = new ContinueLevel.Request { continueCost = Match3.GetCurrentContinueSettings().ContinueCost, levelIndex = User.CurrentMatch3Level };
        await User.SaveProgress(Backend.ContinueLevel.FunctionName, request);
        if (Analytics is not { } analytics) return;
        var spent = analytics.ProductCurrencyFromInventoryChange(before, User.FetchedInventory);
        analytics.RecordTransaction("match3LevelContinue", "match3LevelContinue", isSink: true, TransactionKind.PURCHASE, new(), spent);
    }

    public override Task PurchaseLifeRefill()
    {
        EngineLog.Error("Lives should be added through the lives panel");
        return Task.CompletedTask;
    }

    /// <summary>Repeats the call if need be, always for the player who was signed in at first. Throws when it fails for good.</summary>
    static Task Guarded(Func<User, Task> call, AsyncCall.LoadingScreenType loadingScreen = AsyncCall.LoadingScreenType.UnobtrusiveLoadingIcon)
    {
        var user = User;
        return AsyncCall.TrySaveProgress(() => call(user), loadingScreen);
    }

    static CompleteLevel.Request MakeReport(Match3CompleteLevelData win)
    {
        var levels = Service.Get<GameSpecificMatch3LevelService>();
        var settings = BaseMatch3Settings.Instance;
        IEndlessPlayerData endless = User.CoreData;
        int level = Match3.NextLevelID;
        var entry = levels.GetLevelCache(level);
        if (entry == null) EngineLog.Error($"Failed to find level cache for level {level}! defaulting to normal difficulty star reward.");
        var difficulty = entry?.Difficulty ?? Match3LevelDifficulty.normal;

        if (QVServerSettings.Settings.PlayFabLoggingSettings.LogMatch3Complete)
        {
            Service.Get<IServerService>().WriteTelemetryEvent(new()
            {
                ["continuesUsed"] = win.ContinuesUsed,
                ["remainingMoves"] = win.RemainingMoves,
                ["turnCount"] = levels.CurrentLevel?.TurnCount ?? 0,
                ["levelID"] = win.LevelID,
                ["levelTrack"] = levels.CurrentLevelTrack.Name,
            }, "match3_level_completed");
        }
        return new()
        {
            gainedCash = (int)win.AddedSCAmount,
            gainedStars = settings.GetDifficultySettings(difficulty).GainedStars,
            levelDifficulty = (int)difficulty,
            expectedLevel = level,
            streakUnlockLevel = settings.WinStreakUnlockLevel,
            previousStreak = Match3.PreviousWinStreak,
            previousTotalStreak = Match3.PreviousTotalWinStreak,
            lifeConsumed = Match3.LifeConsumedForCurrentLevel,
            isEndlessLevel = endless.InEndlessMode,
        };
    }

    void RecordWin(CompleteLevel.Request report, Match3CompleteLevelData win)
    {
        List<AnalyticsProduct> gains = [];
        EventManager.Fire(this, new Match3ProductGain(gains));
        if (Analytics is not { } analytics) return;

        Dictionary<string, object?> extra = [];
        extra.Request("currentCascadeGoal", "currentCascadeTimer", "currentCascadeGoalType");
        extra["match3LevelMultiplier"] = report.gainedStars; // analytics knows the stars by this name
        extra.Request("levelCascadePoints", "totalCascadePoints", "currentCascadeRewardStage", "currentCascadeEventEndDate");
        if (report.isEndlessLevel)
            extra.Request(
                "currentCompetitionEventEndDate", "currentCompetitionEventVersion", "currentCompetitionEventRank", "currentCompetitionRound", "trophies");

        string currency = report.isEndlessLevel ? StatisticKeys.EndlessScore : VirtualCurrencyNames.Stars;
        gains.Add(analytics.ProductFromCurrency(currency, VirtualCurrencyKind.GRIND, report.gainedStars));
        analytics.RecordTransaction(
            "match3LevelComplete", "match3LevelComplete", isSink: false, TransactionKind.SALE, analytics.MergeProducts([.. gains]), new(),
            extraParameters: extra, eventContext: win);
    }
}
