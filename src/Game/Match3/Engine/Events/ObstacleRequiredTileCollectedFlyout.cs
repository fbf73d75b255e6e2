namespace Lumavale.Match3;

/// <summary>A piece's icon flies to an obstacle that collects it, not to a goal.</summary>
public readonly record struct ObstacleRequiredTileCollectedFlyout;
