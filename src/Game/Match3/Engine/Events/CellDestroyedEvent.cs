using System.Numerics;

namespace Lumavale.Match3;

/// <summary><see cref="Position"/> is the cell's place in the world.</summary>
public readonly record struct CellDestroyedEvent(Cell Cell, Vector3 Position);
