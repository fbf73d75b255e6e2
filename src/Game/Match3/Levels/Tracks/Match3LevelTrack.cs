namespace Lumavale.Match3;

/// <summary>The levels of a game in their order.</summary>
public class Match3LevelTrack : Match3AssetImporter
{
    public List<LevelCache> LevelCacheList { get; set; } = [];

    /// <summary>The names to which <see cref="LevelCache.ObstacleCounts"/> refers by index.</summary>
    public List<string> ObstacleNameLinks { get; set; } = [];

    public int UnitTestedLevelCount { get; set; }

    public virtual int LevelCount => LevelCacheList.Count;

    public override void ClearAssets() { }

    public override void ImportAsset(string id, Asset asset) { }

    public virtual IEnumerable<string> GetAllLevelAssetIds() => throw new NotImplementedException();

    /// <summary>The id of the level with that number; an error when there is none.</summary>
    public virtual string GetMatch3LevelAssetID(int levelID) => throw new NotImplementedException();

    public virtual LevelCache? GetLevelCacheFromLevelID(int levelID) => throw new NotImplementedException();

    public virtual LevelCache? GetLevelCacheFromLevelName(string levelName) => throw new NotImplementedException();

    public virtual int GetObstacleCount(string obstacleName, int levelID) => throw new NotImplementedException();

    /// <summary>Writes <see cref="LevelCache.ObstacleCounts"/> for a level; new names join the links.</summary>
    public string GetLevelObstacleCounts(Match3Level level) => throw new NotImplementedException();
}
