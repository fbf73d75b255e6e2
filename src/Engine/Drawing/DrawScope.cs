namespace Lumavale.Engine;

/// <summary>
/// Changes how everything below its object is drawn, wherever that stands in the order: its opacity, and the area in which it can be seen.
/// What a <see cref="SortingGroup"/> sorts apart is seen beyond the areas above it.
/// </summary>
public abstract class DrawScope : Component
{
    /// <summary>Multiplied with that of all scopes above.</summary>
    protected internal virtual float OpacityBelow => 1;

    /// <summary>The visible part, in the object's own coordinates; none: everything.</summary>
    protected internal virtual Box? Area => null;

    protected internal virtual Corners AreaCorners => default;
}
