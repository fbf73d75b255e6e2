namespace Lumavale.Engine;

/// <summary>Can't be seen, but pointers end at it: a larger area for a small button, or a cover that blocks what lies behind.</summary>
public sealed class UITouchArea : UIGraphic
{
    protected internal override void Draw(Painter painter, Color tint) { }
}
