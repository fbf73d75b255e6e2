namespace Lumavale.Match3;

/// <summary>Levels that are found by name and have no numbers.</summary>
public sealed class Match3LevelTrackUnordered : Match3LevelTrack
{
    public override void ClearAssets() => LevelCacheList.Clear();

    public override string GetMatch3LevelAssetID(int levelID) => throw NoNumbers();

    public override LevelCache? GetLevelCacheFromLevelID(int levelID) => throw NoNumbers();

    static NotSupportedException NoNumbers() => new("Cannot fetch level ID from unordered track!");
}
