namespace Lumavale.Engine;

/// <summary>Nothing to see, but pointers end here: a larger area for a small button, or a cover that blocks what lies behind.</summary>
public sealed class UITouchArea : UIGraphic
{
    protected internal override void Draw(Painter painter, Color tint) { }
}
