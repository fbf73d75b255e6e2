namespace Lumavale.Match3;

/// <summary><see cref="TileID"/> is the name of the tile's kind.</summary>
public readonly record struct TileSpawnedEvent(string TileID);
