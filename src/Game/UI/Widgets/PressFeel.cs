using System.Numerics;

namespace Lumavale.UI;

/// <summary>A control gives way under the finger and springs back to the size it had. One that can't be used stays still.</summary>
public sealed class PressFeel : Component, IPointerPress
{
    /// <summary>From the press until the control is at rest again.</summary>
    Vector2? restScale;
    Tween move;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Get<UIControl>() is { IsUsable: false }) return;
        move.Kill();
        move = Object.ScaleTo((restScale ??= Object.RestScale) * new Vector2(.95f, .93f), .06f);
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (restScale is not { } rest) return;
        move.Kill();
        move = Object.ScaleTo(rest, .22f).Eased(Ease.OutBack).OnComplete(() => restScale = null);
    }

    protected override void OnDisable()
    {
        move.Kill();
        if (restScale is { } rest) (Object.LocalScale, restScale) = (rest, null);
    }
}
