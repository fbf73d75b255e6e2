using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.LevelFlow;

/// <summary>
/// Finds the levels of the game by their numbers. The level of a <see cref="Match3TestLevel"/> comes first, then the server's replacement, then the one that
/// came with the game. The server may also change the moves and the settings of a level.
/// </summary>
[DependsOn(typeof(Match3Service), typeof(IServerService))]
public sealed class GameSpecificMatch3LevelService : Match3LevelService, IServiceStandard
{
    Match3Service match3Service = null!;

    /// <summary>For developers: the id of a level that is loaded instead of the one that came with the game.</summary>
    public string? CustomLevelRef { get; set; }

    public Match3LevelTrack CurrentLevelTrack => IEndlessModeService.Active?.EndlessModeLevelTrack ?? MainTrack;

    Match3AssetLoader Loader => match3Service.settings.Match3AssetLoader!;

    Match3LevelTrack MainTrack => Loader.GetCurrentMainTrack() ?? throw new InvalidOperationException("There is no track of levels");

    static IServerService Server => Service.Get<IServerService>();

    static string Version => Server.Server.ServerSettingsVersion;

    public void InitEssentials()
    {
        if (!Match3TestLevel.IsInTestLevel) RemoteLevelManager.PreloadCache(Server.MapListData.levelOverrides, Version).Forget("Downloading levels");
    }

    public void InitFinal() { }

    /// <summary>Returns null when there is no such level; the game has gone back to the hub then.</summary>
    public async Task<Match3Level?> LoadLevel(int levelID, int seed)
    {
        CurrentLevel = null;
        CurrentLevelIndex = levelID;
        LevelSeed = seed;
        var level = (Match3TestLevel.IsInTestLevel ? Match3TestLevel.Instance!.TestLevel : null) ?? await LoadFromTrack(GetLevelCache(levelID));
        if (level == null)
        {
            EngineLog.Error("No level found");
            GameFSM.FSM.ChangeState("HubWorld");
            return null;
        }
        if (Server.MapListData.levelTurnCountOverrides.TryGetValue(level.Name, out int turns))
        {
            if (turns >= 1) level.TurnCount = turns;
            else EngineLog.Error($"The server gives level {level.Name} {turns} moves; it keeps its own");
        }
        CurrentLevel = await Patched(level);
        return CurrentLevel;
    }

    /// <summary>
    /// The level for a number; null when there is none. A round of the endless mode takes one of all levels of its difficulty, in an order that is the same for
    /// all players of a season.
    /// </summary>
    public LevelCache? GetLevelCache(int levelID)
    {
        if (IEndlessModeService.Active is not { } endless) return MainTrack.GetLevelCacheFromLevelID(levelID);
        if (levelID < 1 || endless.LevelChainDifficultyOrder is not { Length: > 0 } order) return null;
        var difficulty = order[(levelID - 1) % order.Length];
        var candidates = MainTrack.Levels.Concat(endless.EndlessModeLevelTrack.LevelCacheList)
            .Where(entry => entry.EndlessModeLevelChainDifficulty == difficulty).ToList();
        candidates.Shuffle(RandomStream.FromSeed(endless.LevelChainSeed));
        return candidates.Count == 0 ? null : candidates[(levelID - 1) % candidates.Count];
    }

    /// <summary>The difficulty of the level with this number or, while a <see cref="Match3TestLevel"/> is played, of that level.</summary>
    public Match3LevelDifficulty GetDifficulty(int levelID) =>
        (Match3TestLevel.IsInTestLevel ? Match3TestLevel.Instance!.TestLevel?.Difficulty : GetLevelCache(levelID)?.Difficulty) ?? Match3LevelDifficulty.normal;

    public Match3LevelTrack? GetLevelTrackFromLevelName(string levelName)
    {
        // An override track holds only the levels that it replaces.
        Match3LevelTrack?[] tracks = [MainTrack as Match3LevelTrackOverride, Loader.MainLevelTrack, IEndlessModeService.Active?.EndlessModeLevelTrack];
        return Array.Find(tracks, track => track?.GetLevelCacheFromLevelName(levelName) != null);
    }

    /// <summary>Makes the server's changes to a copy of the level. When the copy can't be played, the level itself is returned.</summary>
    static async Task<Match3Level> Patched(Match3Level level)
    {
        var documents = Service.Get<DeltaConfigService>();
        if (!documents.HasEntry(level.Name)) return documents.ApplyConfig(level.Name, level); // only makes the level known by its name
        try
        {
            var patched = documents.ApplyConfig(level.Name, level.Copy<Match3Level>());
            await Worker.Run(patched.TryOut);
            return patched;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, $"The server's changes to level {level.Name}");
            return level;
        }
    }

    async Task<Match3Level?> LoadFromTrack(LevelCache? entry)
    {
        if (entry != null && Server.MapListData.levelOverrides.TryGetValue(entry.LevelAssetName, out string? url)
            && await RemoteLevelManager.LoadLevel(Version, url) is { } replacement)
        {
            // The difficulty sets the stars, and the card before the level has shown those of the track's level.
            replacement.Difficulty = entry.Difficulty;
            return replacement;
        }
        string? id = string.IsNullOrEmpty(CustomLevelRef) ? entry?.LevelAssetGUID : CustomLevelRef;
        return string.IsNullOrEmpty(id) ? null : await Loader.LoadAsset<Match3Level>(id);
    }
}
