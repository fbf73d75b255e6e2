namespace Lumavale.LevelFlow;

/// <summary>Sent right after each <see cref="EORStartedEvent"/>.</summary>
public readonly record struct EORTileSpawnedEvent;
