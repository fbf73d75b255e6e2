using System.Numerics;

namespace Lumavale.Match3;

/// <summary>
/// <see cref="TilePosition"/> is the tile's place in the world. <see cref="DestroySource"/> is the tile that did the damage; null when none did.
/// </summary>
public readonly record struct TileDestroyedEvent(Tile Tile, Vector3 TilePosition, Tile? DestroySource);
