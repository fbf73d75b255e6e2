namespace Lumavale.Match3;

/// <summary>What is known of a level without loading it.</summary>
public sealed class LevelCache
{
    /// <summary>The game does not read it.</summary>
    public bool OverrideAsset { get; set; }

    /// <summary>The level's number, from 1.</summary>
    public int LevelID { get; set; }

    public Match3LevelDifficulty Difficulty { get; set; }

    public EndlessModeLevelChainDifficulties EndlessModeLevelChainDifficulty { get; set; }

    public string LevelAssetName { get; set; } = "";

    /// <summary>The id by which the asset loader knows the level.</summary>
    public string LevelAssetGUID { get; set; } = "";

    /// <summary>
    /// Number of pieces of each obstacle in the level. "0;3,1;2" means three of the first name in <see cref="Match3LevelTrack.ObstacleNameLinks"/> and two of
    /// the second.
    /// </summary>
    public string ObstacleCounts { get; set; } = "";
}
