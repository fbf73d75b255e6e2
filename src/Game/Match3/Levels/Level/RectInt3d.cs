namespace Lumavale.Match3;

/// <summary>The bounds of a level; <see cref="Max"/> lies outside.</summary>
public readonly record struct RectInt3d(CellPosition Min, CellPosition Max)
{
    public CellPosition Size => new(Max.X - Min.X, Max.Y - Min.Y, Max.Layer - Min.Layer);
}
