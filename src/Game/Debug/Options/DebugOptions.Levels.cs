using Lumavale.Backend;
using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Meta;
using Lumavale.Screens.Level;

namespace Lumavale.Debugging;

// The player's level, lives and boosters, the level that is being played, and the endless mode.
public sealed partial class DebugOptions
{
    const string Levels = "Match3", Endless = "Endless Mode";

    [Listed(Levels, "First level to repeat after a win; 0 for none", Min = 0)]
    public int ReplayLevelStart { get => Match3API?.ReplayLevelStart ?? 0; set => Match3API?.ReplayLevelStart = value; }

    [Listed(Levels, "Last level to repeat; 0 for none", Min = 0)]
    public int ReplayLevelEnd { get => Match3API?.ReplayLevelEnd ?? 0; set => Match3API?.ReplayLevelEnd = value; }

    [Listed(Levels, "The win streak puts power-ups on the board")]
    public bool WinStreakRewardsEnabled
    {
        get => !Service.Get<Match3BoosterService>().DisableWinStreakRewards;
        set => Service.Get<Match3BoosterService>().DisableWinStreakRewards = !value;
    }

    [Listed(Levels, "Test level to play next; 0 for none")]
    public int Match3TestLevel
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, Match3.TestLevelTrack.LevelCount);
            LevelService.CustomLevelRef = TestLevel?.LevelAssetGUID;
        }
    }

    [Listed(Levels)]
    public string MatchTestLevelName => Match3TestLevel == 0 ? "None" : TestLevel?.LevelAssetName ?? "Invalid";

    [Listed(Levels, "The level that is played next", Min = 1)]
    public int CurrentMatch3Level { get => Core.Match3Level; set => EditCoreData(core => core.Match3Level = value); }

    [Listed(Levels, "Moves left in the running level; -1 without one", Min = 0)]
    public int Match3Moves { get => Match3.BoardController?.TurnsRemaining ?? -1; set => Match3.BoardController?.SetRemainingTurns(value); }

    [Listed(Levels)]
    public int CurrentMatch3LevelAttempts => PlayerData.CurrentMatch3LevelAttempts;

    [Listed(Endless)]
    public int CurrentEndlessRound { get => Core.EndlessRound; set => EditCoreData(core => core.EndlessRound = value); }

    [Listed(Endless, Min = 0)]
    public int CurrentEndlessScore
    {
        get => User.LoadedStatistics?.GetValueOrDefault(StatisticKeys.EndlessScore)?.Value ?? 0;
        set
        {
            User.Debug_SetLoadedStatistic(StatisticKeys.EndlessScore, value);
            RunOnDebuggerClose(SaveEndlessScore);
        }
    }

    [Listed(Endless, "Season of the levels' order; -1 for the present")]
    public int OverrideLevelChainVersion { get => EndlessMode.OverrideLevelChainStatVersion; set => EndlessMode.OverrideLevelChainStatVersion = value; }

    [Listed(Endless)]
    public string NextLevelChainLevelID => NextChainLevel is { } level ? "Level: " + level.LevelAssetName : "N/A";

    [Listed(Endless)]
    public int NextLevelChainDifficulty => (int?)NextChainLevel?.EndlessModeLevelChainDifficulty ?? 0;

    [Listed(Endless)]
    public int EndlessModeVersion => EndlessMode.LastCachedStatVersion; // the player's season, even once its prize is claimed; -1 for none

    static QVMatch3API? Match3API => Match3.Match3Api as QVMatch3API;

    static GameSpecificMatch3LevelService LevelService => Service.Get<GameSpecificMatch3LevelService>();

    static EndlessModeService EndlessMode => Service.Get<EndlessModeService>();

    static PNL_Match3? OpenLevelScreen => Panels.ActivePanels.Contains(Match3PanelIDs.MainPanel) ? PNL_Match3.Instance : null;

    static LevelCache? NextChainLevel =>
        PlayerData is IEndlessPlayerData { InEndlessMode: true } player ? LevelService.GetLevelCache(player.EndlessModeRound) : null;

    LevelCache? TestLevel => Match3.TestLevelTrack.LevelCacheList.ElementAtOrDefault(Match3TestLevel - 1);

    [Listed(Levels, "Loads all levels that the server replaces")]
    public async Task TestRemoteLevels()
    {
        var overrides = ServerService.RemoteMapInfo.levelOverrides.ToArray();
        List<string> failed = [];
        foreach (var (name, address) in overrides)
        {
            var level = await RemoteLevelManager.LoadLevel(ServerService.Server.ServerSettingsVersion, address);
            level?.UnloadBinaryLoadedCatalogAssets();
            if (level != null) EngineLog.Info("Level loaded successfully " + name);
            else
            {
                EngineLog.Error("Failed to load level " + name);
                failed.Add(name + "\n");
            }
        }
        int loaded = overrides.Length - failed.Count;
        Report($"Remote level test complete {loaded}/{overrides.Length} levels loaded successfully!\nFailed Levels:\n{string.Concat(failed)}");
    }

    [Listed(Levels)]
    public Task RemoveInfiniteLives() => DeleteItems(QVLives.InfiniteLivesItemClass);

    [Listed(Levels)]
    public Task RemovePowerupsAndBoosters() => DeleteItems("infinite_powerup", "booster");

    [Listed(Levels, "Gives the player all lives")]
    public void ResetLives() => EditCoreData(core => core.Lives = new());

    [Listed(Levels, "Takes all lives from the player")]
    public void ConsumeLives() => EditCoreData(_ =>
    {
        var lives = User.CoreData.QVLives;
        lives.ResetLives(); // so that the first life takes its full time to come back
        while (lives.LifeCount > 0) lives.ConsumeLife();
    });

    [Listed(Levels, "Sets the player back to level 1")]
    public void ResetMatch3() => CurrentMatch3Level = 1;

    [Listed(Levels, "Completes all goals of the running level", ClosesConsole = true)]
    public void WinLevel() => OpenLevelScreen?.UI_WinLevel();

    [Listed(Levels, "Takes all moves of the running level", ClosesConsole = true)]
    public void LoseLevel() => OpenLevelScreen?.UI_LoseLevel();

    [Listed(Levels)]
    public Task UnlockAllBoosters() => Send(User.Debug_UnlockAllBoosters);

    [Listed(Levels, "Makes the next attempt the level's first")]
    public void ResetMatch3LevelAttempts() => Match3.Match3Api.ResetLevelAttempts();

    [Listed(Endless, "Ends the week in ten seconds, to claim the prize")]
    public void EndEvent() => EndlessMode.SetDebugClaim();

    [Listed(Endless, "Makes the endless mode demand a newer game")]
    public void TriggerContentUpdate() => ServerService.ServerConfig.endlessModeRequireUpdate = true;

    static void Report(string text)
    {
        EngineLog.Info(text);
        DebugConsole.ShowReport(text);
    }

    Task DeleteItems(params string[] itemClasses)
    {
        if (User.Inventory == null) return Task.CompletedTask;
        return Send(() =>
        {
            var items = User.Inventory.Items.Where(item => itemClasses.Contains(item.ItemClass));
            var request = new RevokeItems.Request { itemInstanceIds = [.. items.Select(item => item.ItemInstanceId)] };
            return User.RunGenericUpdateServerScript(RevokeItems.FunctionName, request);
        });
    }

    Task SaveEndlessScore()
    {
        // The score is read now, because the answer to an earlier call may bring the old one back.
        var request = new SetStatistic.Request { statisticKey = StatisticKeys.EndlessScore, value = CurrentEndlessScore };
        return Send(() => User.RunGenericUpdateServerScript(SetStatistic.FunctionName, request));
    }
}
