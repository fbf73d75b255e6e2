using Lumavale.Match3;

namespace Lumavale.Meta;

/// <summary>The levels that only the endless mode has. After the last one the first comes again.</summary>
public sealed class EndlessModeLevelTrack : Match3LevelTrack
{
    public override int LevelCount => int.MaxValue;

    public override string GetMatch3LevelAssetID(int levelID) => base.GetMatch3LevelAssetID(Wrap(levelID));

    public override LevelCache? GetLevelCacheFromLevelID(int levelID) => base.GetLevelCacheFromLevelID(Wrap(levelID));

    int Wrap(int levelID) => (levelID - 1) % LevelCacheList.Count + 1;
}
