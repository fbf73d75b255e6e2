using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// How a control feels: lighter under the mouse, it gives way to a press and springs back to the size it had, also while the press is drawn off it.
/// One that can't be used stays as it is.
/// </summary>
public sealed class PressFeel : Component, IPointerHover, IPointerPress
{
    const float Light = 1.1f;

    /// <summary>From the press until the control is at rest again.</summary>
    Vector2? restScale;
    bool isHeld;
    Tween move;

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (Get<UIControl>() is { IsUsable: false }) return;
        if (pointer.Id == 0) LightUp(Object, true);
        if (isHeld) Sink();
    }

    public void OnPointerExit(PointerEvent pointer)
    {
        LightUp(Object, false);
        if (isHeld) Rise();
    }

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Get<UIControl>() is { IsUsable: false }) return;
        isHeld = true;
        Sink();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        isHeld = false;
        Rise();
    }

    protected override void OnDisable()
    {
        isHeld = false;
        LightUp(Object, false);
        move.Kill();
        if (restScale is { } rest) (Object.LocalScale, restScale) = (rest, null);
    }

    void Sink()
    {
        move.Kill();
        move = Object.ScaleTo((restScale ??= Object.RestScale) * new Vector2(.95f, .93f), .06f);
    }

    void Rise()
    {
        if (restScale is not { } rest) return;
        move.Kill();
        move = Object.ScaleTo(rest, .22f).Eased(Ease.OutBack).OnComplete(() => restScale = null);
    }

    /// <summary>What can be pressed is lighter while the mouse is over it.</summary>
    public static void LightUp(SceneObject target, bool isLit)
    {
        if ((isLit ? target.GetOrAdd<UIGroup>() : target.Get<UIGroup>()) is { } group) group.Brightness = isLit ? Light : 1;
    }
}
