namespace Lumavale.LevelFlow;

/// <summary>What the popup shows that introduces an obstacle.</summary>
public sealed class Match3ObstacleUnlockSettings
{
    public string ObstacleId { get; set; } = "";

    /// <summary>For an obstacle that no section of the tutorial shows: the level that brings it.</summary>
    public int UnlockLevel { get; set; }

    public Picture? ObstacleImage { get; set; }

    public Picture? SecondaryObstacleImage { get; set; }
}
