namespace Lumavale.LevelFlow;

/// <summary>What the popup shows when it introduces an obstacle.</summary>
public sealed class Match3ObstacleUnlockSettings
{
    public string ObstacleId { get; set; } = "";

    /// <summary>The level that brings the obstacle, for obstacles that no section of the tutorial shows.</summary>
    public int UnlockLevel { get; set; }

    public Picture? ObstacleImage { get; set; }

    public Picture? SecondaryObstacleImage { get; set; }
}
