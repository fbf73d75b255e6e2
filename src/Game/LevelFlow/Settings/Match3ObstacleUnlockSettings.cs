namespace Lumavale.LevelFlow;

/// <summary>What the popup shows when it introduces an obstacle.</summary>
public sealed class Match3ObstacleUnlockSettings
{
    public string ObstacleId { get; set; } = "";

    /// <summary>The level that brings the obstacle, for obstacles that no section of the tutorial shows.</summary>
    public int UnlockLevel { get; set; }

    public Picture? ObstacleImage { get; set; }

    /// <summary>Shows what the obstacle turns into; null to show only the first picture.</summary>
    public Picture? SecondaryObstacleImage { get; set; }
}
