namespace Lumavale.Match3;

/// <summary>A collectable left its tile.</summary>
public readonly record struct TileCollectedEvent;
