namespace Lumavale.Match3.View;

/// <summary>A piece has arrived in a bottle that wants more.</summary>
public readonly record struct SodaBottleTileCollectedEvent;

/// <summary>A bottle is full and about to burst.</summary>
public readonly record struct SodaBottleBuildUpEvent;

public readonly record struct SodaBottleExplodedEvent;
