using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Something that fills a rectangle of the interface. Pointers end at it, unless it or a <see cref="UIGroup"/> lets them through.</summary>
public abstract class UIGraphic : Renderer
{
    /// <summary>False to let pointers through to what lies behind, as for a shadow or an ornament.</summary>
    public bool StopsPointers { get; set; } = true;

    public override Box Bounds => Object.Rect?.Area ?? default;

    protected internal override bool TakesPointer(Vector2 world) => StopsPointers && Object.Rect is { } rect && rect.ContainsWorldPoint(world);
}
