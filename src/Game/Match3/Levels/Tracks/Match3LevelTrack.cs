using System.Globalization;

namespace Lumavale.Match3;

/// <summary>The levels of a game in their order.</summary>
public class Match3LevelTrack : Match3AssetImporter
{
    public List<LevelCache> LevelCacheList { get; set; } = [];

    /// <summary>The names to which <see cref="LevelCache.ObstacleCounts"/> refers by index.</summary>
    public List<string> ObstacleNameLinks { get; set; } = [];

    /// <summary>The folder whose levels the track takes in, in the order of their keys. Null for a track that lists its levels itself.</summary>
    public string? Folder { get; set; }

    /// <summary>Number of levels that tests play. If that is not all of them, the log says so at each start.</summary>
    public int UnitTestedLevelCount { get; set; }

    public virtual int LevelCount => LevelCacheList.Count;

    /// <summary>All levels that a player meets, in their order. An override's <see cref="LevelCacheList"/> holds only those that it replaces.</summary>
    public IEnumerable<LevelCache> Levels => Enumerable.Range(1, LevelCount).Select(GetLevelCacheFromLevelID).OfType<LevelCache>();

    // A track takes its levels from its folder or from its own list, so there is nothing to fill it with.
    public override void ClearAssets() { }

    public override void ImportAsset(string id, Asset asset) { }

    public virtual IEnumerable<string> GetAllLevelAssetIds() => LevelCacheList.Select(level => level.LevelAssetGUID);

    /// <summary>The id of the level at that place in the list, from 1, whatever its own number. Throws when there is none.</summary>
    public virtual string GetMatch3LevelAssetID(int levelID) =>
        levelID >= 1 && levelID <= LevelCount ? LevelCacheList[levelID - 1].LevelAssetGUID : throw new InvalidOperationException("Level doesn't exist.");

    public virtual LevelCache? GetLevelCacheFromLevelID(int levelID) =>
        levelID >= 1 && levelID <= LevelCount && LevelCacheList[levelID - 1].LevelID == levelID
            ? LevelCacheList[levelID - 1]
            : LevelCacheList.Find(level => level.LevelID == levelID);

    public virtual LevelCache? GetLevelCacheFromLevelName(string levelName) => LevelCacheList.Find(level => level.LevelAssetName == levelName);

    /// <summary>Number of pieces of an obstacle that a level places; 0 when the obstacle is not listed or the list can't be read.</summary>
    public virtual int GetObstacleCount(string obstacleName, int levelID)
    {
        var entry = GetLevelCacheFromLevelID(levelID);
        if (Folder != null && entry is { ObstacleCounts: "" }) entry.ObstacleCounts = GetLevelObstacleCounts(Assets.Load<Match3Level>(entry.LevelAssetGUID));
        string counts = entry?.ObstacleCounts ?? "";
        if (counts == "" || !ObstacleNameLinks.Contains(obstacleName)) return 0;

        // "0;3,1;2": the index of a name and its count, then the next two.
        for (int start = 0; start < counts.Length;)
        {
            int middle = counts.IndexOf(';', start);
            if (middle < 0 || !int.TryParse(counts.AsSpan(start, middle - start), CultureInfo.InvariantCulture, out int link))
            {
                EngineLog.Error($"Cannot parse obstacle from count string: {counts} at {start}");
                return 0;
            }
            int end = counts.IndexOf(',', middle);
            if (end < 0) end = counts.Length;
            start = end + 1;
            if (link < 0 || link >= ObstacleNameLinks.Count)
            {
                EngineLog.Error($"Cannot find obstacle link with index: {link}");
                continue;
            }
            if (!int.TryParse(counts.AsSpan(middle + 1, end - middle - 1), CultureInfo.InvariantCulture, out int count))
            {
                EngineLog.Error($"Cannot parse count from count string: {counts} at {middle + 1}");
                return 0;
            }
            if (ObstacleNameLinks[link] == obstacleName) return count;
        }
        return 0;
    }

    /// <summary>Returns the <see cref="LevelCache.ObstacleCounts"/> of a level. New names are added to <see cref="ObstacleNameLinks"/>.</summary>
    public string GetLevelObstacleCounts(Match3Level level)
    {
        var names = level.Tiles.Select(tile => tile.Tile!.Archetype.Name).Concat(level.Cells.Select(cell => cell.Cell!.Archetype.Name));
        return string.Join(',', names.CountBy(name => name).Select(count => $"{FindLink(count.Key)};{count.Value}"));

        int FindLink(string name)
        {
            ObstacleNameLinks.AddUniqueValue(name);
            return ObstacleNameLinks.IndexOf(name);
        }
    }

    protected override void OnLoaded()
    {
        if (Folder != null)
        {
            LevelCacheList = [.. Assets.Keys<Match3Level>(Folder).Select(ReadEntry)];
            UnitTestedLevelCount = LevelCacheList.Count;
        }
        ReportDoubles();
    }

    /// <summary>
    /// Reads only the head of the level's file, because loading all levels would hold up the start. Obstacles are counted when somebody asks.
    /// </summary>
    static LevelCache ReadEntry(string key, int index)
    {
        var head = Assets.ReadAttributes(key);
        return new()
        {
            LevelID = index + 1,
            Difficulty = Read<Match3LevelDifficulty>(nameof(Match3Level.Difficulty)),
            EndlessModeLevelChainDifficulty = Read<EndlessModeLevelChainDifficulties>(nameof(Match3Level.EndlessModeLevelChainDifficulty)),
            LevelAssetName = head.GetValueOrDefault(nameof(Name)) ?? key[(key.LastIndexOf('/') + 1)..],
            LevelAssetGUID = key,
        };

        T Read<T>(string field) where T : struct => Enum.TryParse(head.GetValueOrDefault(field), out T value) ? value : default;
    }

    void ReportDoubles()
    {
        var doubles = LevelCacheList.CountBy(level => level.LevelAssetGUID).Where(count => count.Value > 1).ToDictionary();
        if (doubles.Count == 0) return;
        EngineLog.Error("Duplicate maps were found in the level cache!\n" + string.Join('\n', LevelCacheList
            .Where(level => doubles.ContainsKey(level.LevelAssetGUID))
            .Select(level => $"{level.LevelAssetName} is included {doubles[level.LevelAssetGUID]} times in the level cache!")));
    }
}
