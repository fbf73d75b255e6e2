using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Keeps its rectangle inside the part of the screen that no notch, rounded corner or system bar covers. It stands right below a canvas.</summary>
public sealed class UISafeArea : Component
{
    protected internal override void OnEnable() => Fit();

    protected internal override void OnLateUpdate() => Fit();

    void Fit()
    {
        var covered = Display.Covered;
        var screen = Display.Size;
        var lowerLeft = new Vector2(covered.Left, covered.Bottom) / screen;
        var upperRight = Vector2.One - new Vector2(covered.Right, covered.Top) / screen;
        Object.Rect!.Anchors = new Anchors(lowerLeft, upperRight);
    }
}
