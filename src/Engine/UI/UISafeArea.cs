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
        Object.Rect!.Anchors = new Anchors(
            new(covered.Left / screen.X, covered.Bottom / screen.Y), new(1 - covered.Right / screen.X, 1 - covered.Top / screen.Y));
    }
}
