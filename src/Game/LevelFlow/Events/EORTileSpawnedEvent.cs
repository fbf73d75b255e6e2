namespace Lumavale.LevelFlow;

/// <summary>The bonus has changed the number of moves, and the board with it.</summary>
public readonly record struct EORTileSpawnedEvent;
