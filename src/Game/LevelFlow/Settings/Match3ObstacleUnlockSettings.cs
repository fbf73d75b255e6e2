namespace Lumavale.LevelFlow;

/// <summary>What the popup shows that introduces an obstacle.</summary>
public sealed class Match3ObstacleUnlockSettings
{
    public string ObstacleId { get; set; } = "";

    public Picture? ObstacleImage { get; set; }

    public Picture? SecondaryObstacleImage { get; set; }
}
