/*
 * Looks for a level among its own entries by LevelID, not by place, and asks FallbackLevelTrack
 * for the rest. The count is the fallback's, so Levels runs over its numbers with the replacements
 * put in.
 */
namespace Lumavale.Match3;

/// <summary>Replaces single levels of another track.</summary>
public sealed class Match3LevelTrackOverride : Match3LevelTrack
{
    public required Match3LevelTrack FallbackLevelTrack { get; set; }

    public override int LevelCount => FallbackLevelTrack.LevelCount;

    public override string GetMatch3LevelAssetID(int levelID) =>
        FindOwn(levelID)?.LevelAssetGUID ?? FallbackLevelTrack.GetMatch3LevelAssetID(levelID);

    public override LevelCache? GetLevelCacheFromLevelID(int levelID) => FindOwn(levelID) ?? FallbackLevelTrack.GetLevelCacheFromLevelID(levelID);

    /// <summary>
    /// The indexes in ObstacleCounts belong to the ObstacleNameLinks of the track that holds the
    /// entry, so that track must do the counting.
    /// </summary>
    public override int GetObstacleCount(string obstacleName, int levelID) =>
        FindOwn(levelID) != null ? base.GetObstacleCount(obstacleName, levelID) : FallbackLevelTrack.GetObstacleCount(obstacleName, levelID);

    LevelCache? FindOwn(int levelID) => LevelCacheList.Find(level => level.LevelID == levelID);
}
