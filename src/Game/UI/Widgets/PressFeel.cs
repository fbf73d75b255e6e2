using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Makes a control react to the pointer. It is lighter under the mouse, shrinks while it is pressed, and springs back when the pointer lets go or leaves it. A
/// control that can't be used doesn't react.
/// </summary>
public sealed class PressFeel : Component, IPointerHover, IPointerPress
{
    const float BrightnessUnderMouse = 1.1f;

    /// <summary>Null while the control is at rest.</summary>
    Vector2? scaleBeforePress;
    bool isHeld;
    Tween move;

    public void OnPointerEnter(PointerEvent pointer)
    {
        if (Get<UIControl>() is { IsUsable: false }) return;
        bool isMouse = pointer.Id == 0;
        if (isMouse) LightUp(Object, true);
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
        if (scaleBeforePress is not { } rest) return;
        Object.LocalScale = rest;
        scaleBeforePress = null;
    }

    void Sink()
    {
        move.Kill();
        scaleBeforePress ??= Object.RestScale;
        move = Object.ScaleTo(scaleBeforePress.Value * new Vector2(.95f, .93f), seconds: .06f);
    }

    void Rise()
    {
        if (scaleBeforePress is not { } rest) return;
        move.Kill();
        move = Object.ScaleTo(rest, seconds: .22f).Eased(Ease.OutBack).OnComplete(() => scaleBeforePress = null);
    }

    /// <summary>Makes an object lighter, as while the mouse is over it, or gives it its own brightness back.</summary>
    public static void LightUp(SceneObject target, bool isLit)
    {
        if ((isLit ? target.GetOrAdd<UIGroup>() : target.Get<UIGroup>()) is { } group) group.Brightness = isLit ? BrightnessUnderMouse : 1;
    }
}
