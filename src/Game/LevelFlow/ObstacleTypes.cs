namespace Lumavale.LevelFlow;

/// <summary>The texts that introduce an obstacle, found by the obstacle's id in the settings.</summary>
public static class ObstacleTypes
{
    public static LocID GetTitleLocID(string obstacleType) => Find(obstacleType, "Name");

    public static LocID GetBodyLocID(string obstacleType) => Find(obstacleType, "Help");

    /// <summary>The ids of the texts contain the obstacle's id, so a new obstacle needs no entry here.</summary>
    static LocID Find(string obstacleType, string text)
    {
        var id = new LocID($"Obstacle_{obstacleType}_{text}");
        return LocManager.HasText(id) ? id : throw new ArgumentException("Have not set up getting obstacle loc for: " + obstacleType);
    }
}
