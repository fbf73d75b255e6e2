using Lumavale.Backend;
using Lumavale.Match3;
using Lumavale.Meta;

namespace Lumavale.LevelFlow;

/// <summary>
/// Finds the levels of the game by their numbers. A level is the one that a developer has chosen, or else the server's replacement, or else the
/// one that came with the game; the server may then change its moves and its settings. Where a slip in content bars it, the player goes on
/// with the nearest earlier one that can be played, or a later one, for what the card has promised.
/// </summary>
[DependsOn(typeof(Match3Service), typeof(IServerService))]
public sealed class GameSpecificMatch3LevelService : Match3LevelService, IServiceStandard
{
    /// <summary>Levels that can't be played, and why.</summary>
    readonly Dictionary<LevelCache, Exception> barred = [];

    Match3Service match3Service = null!;

    /// <summary>Where the level that was loaded last stands in its track.</summary>
    LevelCache? loaded;

    /// <summary>For developers: the id of a level that is loaded in place of whichever came with the game.</summary>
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

    /// <summary>Nothing when there is no such level; the game has gone back to the hub then.</summary>
    public async Task<Match3Level?> LoadLevel(int levelID, int seed)
    {
        (CurrentLevel, CurrentLevelIndex, LevelSeed, IsStandIn) = (null, levelID, seed, false);
        CurrentLevel = Match3TestLevel.IsInTestLevel && Match3TestLevel.Instance!.TestLevel is { } tried ? await Prepared(tried) : await LoadPlayable(levelID);
        if (CurrentLevel != null) return CurrentLevel;
        EngineLog.Error("No level found");
        GameFSM.FSM.ChangeState("HubWorld");
        return null;
    }

    /// <summary>
    /// For an error that came of the level that was loaded last. True where a slip in content is behind it: from now on another one takes that level's place.
    /// Nothing does where a developer has chosen the level.
    /// </summary>
    public bool PassOver(Exception error)
    {
        bool isChosen = Match3TestLevel.IsInTestLevel || !string.IsNullOrEmpty(CustomLevelRef);
        // What fails after a slip is probably its consequence.
        bool isSlip = error is ContentException || Assets.Slips.Count > 0 && error is not OperationCanceledException;
        if (isChosen || !isSlip || loaded == null) return false;
        if (error is ContentException slip) Assets.Report(slip);
        else EngineLog.Exception(error, "Loading the level");
        return barred.TryAdd(loaded, error);
    }

    /// <summary>
    /// What a number stands for; nothing when no level does. A round of the endless mode takes one of all levels of its difficulty, in an
    /// order that is the same for all players of a season.
    /// </summary>
    public LevelCache? GetLevelCache(int levelID)
    {
        if (IEndlessModeService.Active is not { } endless) return MainTrack.GetLevelCacheFromLevelID(levelID);
        if (levelID < 1 || endless.LevelChainDifficultyOrder is not { Length: > 0 } order) return null;
        var difficulty = order[(levelID - 1) % order.Length];
        var candidates = Entries(MainTrack).Concat(endless.EndlessModeLevelTrack.LevelCacheList)
            .Where(entry => entry.EndlessModeLevelChainDifficulty == difficulty).ToList();
        candidates.Shuffle(RandomStream.FromSeed(endless.LevelChainSeed));
        return candidates.Count == 0 ? null : candidates[(levelID - 1) % candidates.Count];

        static IEnumerable<LevelCache> Entries(Match3LevelTrack track) =>
            Enumerable.Range(1, track.LevelCount).Select(track.GetLevelCacheFromLevelID).OfType<LevelCache>();
    }

    /// <summary>How hard the level with this number is; where a developer has chosen a level, that one.</summary>
    public Match3LevelDifficulty GetDifficulty(int levelID) =>
        (Match3TestLevel.IsInTestLevel ? Match3TestLevel.Instance!.TestLevel?.Difficulty : GetLevelCache(levelID)?.Difficulty) ?? Match3LevelDifficulty.normal;

    public Match3LevelTrack? GetLevelTrackFromLevelName(string levelName)
    {
        Match3LevelTrack?[] tracks = [Loader.GetCurrentMainTrack() as Match3LevelTrackOverride, Loader.MainLevelTrack, IEndlessModeService.Active?.EndlessModeLevelTrack];
        return Array.Find(tracks, track => track?.GetLevelCacheFromLevelName(levelName) != null);
    }

    /// <summary>The server's changes are made to a copy. When that can't be played, the level stays as it was.</summary>
    static async Task<Match3Level> Patched(Match3Level level)
    {
        var documents = Service.Get<DeltaConfigService>();
        if (!documents.Names(level.Name)) return documents.ApplyConfig(level.Name, level);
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

    async Task<Match3Level?> LoadPlayable(int number)
    {
        if (GetLevelCache(number) is not { } wanted) return await LoadFromTrack(null) is { } chosen ? await Prepared(chosen) : null;
        var numbers = Enumerable.Range(1, number).Reverse().Concat(Enumerable.Range(number + 1, MainTrack.LevelCount));
        foreach (var entry in numbers.Select(GetLevelCache).OfType<LevelCache>().Where(entry => !barred.ContainsKey(entry)))
        {
            try
            {
                loaded = entry;
                if (await LoadFromTrack(entry) is not { } level) return null;
                // The card before the level has promised the track's stars, and those are paid.
                level.Difficulty = wanted.Difficulty;
                IsStandIn = entry != wanted;
                level = await Prepared(level);
                // What has a slip might hold its player up for ever.
                if (Assets.Slips.Any(slip => slip.Where.Contains(entry.LevelAssetGUID))) await Worker.Run(level.TryOut);
                return level;
            }
            catch (Exception error) when (PassOver(error)) { await Wait.NextFrame(); }
        }
        throw barred[wanted];
    }

    /// <summary>With the server's changes. What is wrong with it is told, and goals that can't be reached are lowered.</summary>
    static async Task<Match3Level> Prepared(Match3Level level)
    {
        if (level.AvailableColourTiles.DistinctBy(tile => tile.Colour).Count() < 3) Assets.Report(level, "AvailableColourTiles: With fewer than three the board may never rest");
        string[] mistakes = [.. level.FindMistakes()];
        foreach (string mistake in mistakes) Assets.Report(level, mistake);
        if (mistakes.Length > 0) level.LimitGoals();
        if (!level.HasWork) throw Assets.Locate(level, "Goals: Targets: There is nothing to do, so it would be won at once");
        int ownTurns = level.TurnCount;
        if (Server.MapListData.levelTurnCountOverrides.TryGetValue(level.Name, out int turns)) level.TurnCount = turns;
        level = await Patched(level);
        if (level.TurnCount >= 1) return level;
        EngineLog.Error($"The server gives level {level.Name} {level.TurnCount} moves; it keeps its own");
        level.TurnCount = ownTurns;
        return level;
    }

    async Task<Match3Level?> LoadFromTrack(LevelCache? entry)
    {
        if (entry != null && Server.MapListData.levelOverrides.TryGetValue(entry.LevelAssetName, out var url)
            && await RemoteLevelManager.LoadLevel(Version, url) is { } replacement) return replacement;
        string? id = string.IsNullOrEmpty(CustomLevelRef) ? entry?.LevelAssetGUID : CustomLevelRef;
        return string.IsNullOrEmpty(id) ? null : await Loader.LoadAsset<Match3Level>(id) ?? throw new ContentException(id, "It is no level");
    }
}
