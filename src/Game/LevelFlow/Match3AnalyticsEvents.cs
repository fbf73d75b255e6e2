using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Outside.Analytics;
using Lumavale.Services;
using static Lumavale.Services.AnalyticsParameterNames.match3Event;
using static Lumavale.Services.CoreAnalyticsEvents;

namespace Lumavale.LevelFlow;

/// <summary>
/// Reports the start and the end of every level, and the levels that are milestones. It also adds the player's level to the reports of all other events.
/// </summary>
public static class Match3AnalyticsEvents
{
    const int NoColour = -1;

    /// <summary>What has happened on the newest board: how many power-ups each factory has made, and how many tiles of each kind were cleared.</summary>
    static readonly OrderedDictionary<string, int> spawnedPowerups = [];
    static readonly OrderedDictionary<(BaseArchetype Kind, TileColour Colour), int> collectedTiles = [];

    static GameSpecificMatch3Service Match3 => Service.Get<GameSpecificMatch3Service>();

    static GameSpecificMatch3LevelService Levels => Service.Get<GameSpecificMatch3LevelService>();

    /// <summary>Null in a test level, which reports nothing.</summary>
    static QVAnalyticsService? Analytics => QVAnalyticsService.AnalyticsEnabled ? Service.TryGet<QVAnalyticsService>() : null;

    static bool IsEndless => IEndlessModeService.Active != null;

    /// <summary>The parameters that every report of a level has.</summary>
    public static Dictionary<string, object?> GetSharedMatch3Analytics()
    {
        if (Match3TestLevel.IsInTestLevel) return [];
        if (Match3 is not { BoardController: { } board, BoardUI: not null } match3) throw new InvalidOperationException("Missing board!");
        var level = Levels.CurrentLevel ?? throw new InvalidOperationException("No current level!");
        var kinds = level.Tiles.Select(tile => tile.Tile?.Archetype)
            .Where(kind => kind is not (null or StandardColour_TileArchetype)).Select(kind => kind!.Name).Distinct();
        Dictionary<string, object?> parameters = new()
        {
            [match3LevelDifficulty] = level.Difficulty.ToString(),
            [match3LevelTrack] = Levels.GetLevelTrackFromLevelName(level.Name)?.Name,
            [match3LevelType] = string.Join(',', kinds.DefaultIfEmpty("unknown")),
            [match3LevelAttemptID] = match3.SessionID,
            [match3IsEndless] = IsEndless,
            [match3EndlessIndex] = -1, // in an endless level, this and the next value are replaced below
            [match3EndlessRealLevelIndex] = -1,
            [match3EndlessDifficulty] = level.EndlessModeLevelChainDifficulty.ToString(),
            [lossAversionStreak] = match3.Match3Api.PlayerData.CurrentStreak,
            [attempts] = match3.CurrentLoseStreak,
            [turnsTaken] = match3.TurnsTaken,
            [turnsRemaining] = board.TurnsRemaining,
            [turnsRequiredToWin] = level.TurnCount,
            [turnsExtra] = Math.Max(0, match3.TurnsTaken - level.TurnCount),
            [continuesUsed] = match3.CurrentLevelContinuesUsed,
            [lossStreak] = match3.CurrentLoseStreak,
            ["match3LevelVersion"] = level.LevelVersion,
            ["match3levelReshuffles"] = match3.CurrentLevelShuffles,
            ["match3LevelMultiplier"] = match3.Match3Settings.GetDifficultySettings(level.Difficulty).GainedStars,
            ["match3levelGoals"] = Json(level.Goals.SelectMany((goal, index) => (goal?.GoalSavedTargets ?? []).Select(target =>
                new { match3levelGoalIndex = index, match3levelGoalType = target.TargetName, match3levelGoalReq = target.RequiredCount }))),
            [powerupsCreated] = Json(spawnedPowerups.Select(made => new { powerupQuantity = made.Value, powerupType = made.Key })),
            [tilesCollected] = Json(collectedTiles.Select(hit =>
                new { tileQuantity = hit.Value, tileType = hit.Key.Kind.Name, tileColour = hit.Key.Colour.ToString() })),
        };
        AddBoosters(parameters);
        AddDifficulty(parameters, level);
        parameters.Request(
            "adsLimit", "adsAvailable", "adsRemaining",
            "match3LevelIndex", "currentScene", "currentTaskID", "currentSceneSequence", "DailyRushQuestTimer",
            "levelCascadePoints", "totalCascadePoints",
            "currentCascadeEventEndDate", "currentCascadeRewardStage", "currentCascadeGoal", "currentCascadeGoalType");
        parameters.Request(AnalyticsParameterNames.EventBlocks).Request(AnalyticsParameterNames.PartyQuest);
        return !IsEndless ? parameters : parameters.Request(
            match3EndlessIndex, match3EndlessRealLevelIndex, "trophies",
            "currentCompetitionRound", "currentCompetitionEventRank", "currentCompetitionEventVersion", "currentCompetitionEventEndDate");
    }

    [AfterFirstScene]
    static void HookEvents()
    {
        QVAnalyticsService.AddAutofillGetter("match3LevelVersion", () => Service.TryGet<Match3LevelService>()?.CurrentLevel?.LevelVersion ?? -1);
        QVAnalyticsService.OnFillDefaultParameters += (parameters, _) => FillLevel(parameters);
        EventManager.Listen<M3_QuitLevel>(ReportQuit);
        EventManager.Listen<LevelStartedEvent>((_, start) => Report(start.IsNewLevel ? LevelStatus.START : LevelStatus.CONTINUE, LevelResult.INPROGRESS));
        EventManager.Listen<Match3BoardCreated>(CountOnBoard);
        EventManager.Listen<LevelCompleteEvent>((_, end) => ReportEnd(end));
    }

    static void FillLevel(Dictionary<string, object?> parameters)
    {
        if (!ServerService.UserLoggedIn || Started<GameSpecificMatch3Service>() is not { } match3) return;
        parameters["lives"] = match3.Match3Api.PlayerData.Lives.LifeCount;
        parameters.Offer("additionalMoves", match3.GetCurrentLoseStreakSettings().ExtraMoves);
        parameters.Offer(match3LevelAttemptID, match3.SessionID);
        if (parameters.IsRequested(match3LevelTrack))
            parameters[match3LevelTrack] = Levels.GetLevelCache(match3.NextLevelID) is { } entry
                ? Levels.GetLevelTrackFromLevelName(entry.LevelAssetName)?.Name
                : null;
    }

    static void CountOnBoard()
    {
        spawnedPowerups.Clear();
        collectedTiles.Clear();
        if (Analytics == null) return;
        if (Match3.BoardController is not { } controller)
        {
            EngineLog.Error("Failed to find board state! ");
            return;
        }
        var board = controller.BoardState;
        board.MatchPowerupCreated += (id, _) => Count(spawnedPowerups, id);
        board.TileDestroyed += tile => Count(collectedTiles, (tile.TileArchetype, (tile as StandardColour_Tile)?.Colour ?? (TileColour)NoColour));

        static void Count<T>(OrderedDictionary<T, int> counts, T key) where T : notnull => counts[key] = counts.GetValueOrDefault(key) + 1;
    }

    static void Report(string status, string result, object? context = null)
    {
        if (Analytics is not { } analytics) return;
        var parameters = GetSharedMatch3Analytics();
        parameters[match3LevelStatus] = status;
        parameters[match3LevelResult] = result;
        analytics.FireEvent("match3Event", parameters, eventContext: context);
    }

    static void ReportQuit()
    {
        Report(LevelStatus.QUIT, LevelResult.LOST);
        if (Analytics is not { } analytics) return;
        var life = analytics.ProductFromItemId("life", "life");
        analytics.RecordTransaction("match3LevelQuit", "match3LevelQuit", isSink: true, TransactionKind.PURCHASE, new(), life);
    }

    static void ReportEnd(LevelCompleteEvent end)
    {
        bool isWon = end.CompleteState == Match3GameState.GameWon;
        Report(LevelStatus.COMPLETE, isWon ? LevelResult.WON : LevelResult.LOST, end);
        if (!isWon || IsEndless || Analytics is not { } analytics) return;

        int number = Levels.CurrentLevelIndex;
        bool isMilestone = MilestoneTokens.Instance!.Levels.TryGetValue(number, out string? token);
        if (isMilestone) analytics.FireAdjustEvent(token!);
        if (AnalyticsEventsNames.FacebookEvents.levelEvents.TryGetValue(number, out string? socialEvent)) analytics.FireFacebookEvent(socialEvent);
        if (isMilestone) analytics.FireFirebaseEvent($"match3level{number}Complete");
    }

    static void AddBoosters(Dictionary<string, object?> parameters)
    {
        var boosters = Service.Get<Match3BoosterService>();
        var owned = Match3.Match3Api.PlayerData.Boosters.ToLookup(item => Match3BoosterService.IsBooster(item.BoosterID));
        parameters[boostersOwned] = Json(owned[true].Select(item => Booster(item.BoosterID, item.Count)));
        parameters[boostersUsed] = Json(boosters.CurrentLevelBoostersUsedCount.Select(used => Booster(used.Key, used.Value)));
        parameters[powerupsOwned] = Json(owned[false].Select(item => Powerup(item.BoosterID, item.Count, PowerupTypes.PreGame)));
        parameters[powerupsUsed] = Json(boosters.UsedPowerups.Select(used => Powerup(used.PowerupID, used.UsedCount, used.PowerupTrigger switch
        {
            PowerupTriggers.boardDirect => PowerupTypes.InGame,
            PowerupTriggers.boardIndirect => PowerupTypes.InGameIndirect,
            PowerupTriggers.pregame => PowerupTypes.PreGame,
            PowerupTriggers.winstreak => PowerupTypes.WinStreak,
            _ => "Unknown",
        })));

        static object Booster(string boosterName, int boosterQuantity) => new { boosterName, boosterQuantity };

        static object Powerup(string powerupName, int powerupQuantity, string powerupType) => new { powerupName, powerupQuantity, powerupType };
    }

    static void AddDifficulty(Dictionary<string, object?> parameters, Match3Level level)
    {
        var difficulty = Service.Get<DynamicDifficultyService>();
        var record = ServerService.User.SecondaryCoreData;
        parameters[dynamicDifficulty] = difficulty.DumpCheckpointInfo();
        parameters[dldHardeningStep] = Math.Max(0, difficulty.AppliedModifier);
        parameters[dldEasingLevels] = difficulty.WouldBypassEasementRequirements ? record.DifficultyEasementBypassCount : 0;
        parameters[dldEasingExtraMoves] = record.DifficultyEasementGiveMoves;
        if (difficulty.CurrentConfiguration is { } profile)
        {
            parameters[requiredLossStreak] = level.ExpectedAttempts; // after more attempts than these the level may get easier
            parameters[requiredWinStreak] = profile.RequiredWinStreak;
        }
    }
}
