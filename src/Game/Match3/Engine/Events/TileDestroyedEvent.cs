using System.Numerics;

namespace Lumavale.Match3;

/// <summary><see cref="TilePosition"/> is a position in the view's space.</summary>
public readonly record struct TileDestroyedEvent(Tile Tile, Vector3 TilePosition, Tile? DestroySource);
