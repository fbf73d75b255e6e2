using System.Numerics;

namespace Lumavale.Match3;

/// <summary><see cref="Position"/> is a position in the view's space.</summary>
public readonly record struct CellDestroyedEvent(Cell Cell, Vector3 Position);
