namespace Lumavale.Match3;

/// <summary>The bounds of a level, from <see cref="Min"/> up to, but without, <see cref="Max"/>.</summary>
public readonly record struct RectInt3d(CellPosition Min, CellPosition Max)
{
    public CellPosition Size => new(Max.X - Min.X, Max.Y - Min.Y, Max.Layer - Min.Layer);
}
