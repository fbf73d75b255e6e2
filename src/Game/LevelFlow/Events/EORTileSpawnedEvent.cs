namespace Lumavale.LevelFlow;

/// <summary>The number of moves has changed, and the board with it.</summary>
public readonly record struct EORTileSpawnedEvent;
