namespace Lumavale.LevelFlow;

/// <summary>The texts that introduce an obstacle, by its id in the settings.</summary>
public static class ObstacleTypes
{
    /// <summary>Refuses an obstacle without a name for players.</summary>
    public static LocID Parse(string obstacleType) => GetTitleLocID(obstacleType);

    public static LocID GetTitleLocID(string obstacleType) => Find(obstacleType, "Name");

    public static LocID GetBodyLocID(string obstacleType) => Find(obstacleType, "Help");

    /// <summary>An obstacle is known by its texts, so that a new one needs no entry here.</summary>
    static LocID Find(string obstacleType, string text) => LocID.Parse($"Obstacle_{obstacleType}_{text}");
}
