namespace Lumavale.Engine;

/// <summary>
/// Changes how everything below its object is drawn, wherever that stands in the order: its opacity, and the area in which it can be seen.
/// </summary>
public abstract class DrawScope : Component
{
    /// <summary>Multiplied with that of all scopes above.</summary>
    protected internal virtual float Opacity => 1;

    /// <summary>Nothing above counts: neither opacity nor area.</summary>
    protected internal virtual bool StandsAlone => false;

    /// <summary>The visible part, in the object's own coordinates; none: everything.</summary>
    protected internal virtual Box? Area => null;

    protected internal virtual Corners AreaCorners => default;
}
