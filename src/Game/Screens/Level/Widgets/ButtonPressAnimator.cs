using System.Numerics;

namespace Lumavale.Screens.Level;

/// <summary>Shrinks its button at a constant speed while it is held, and then lets it grow back.</summary>
public sealed class ButtonPressAnimator : Component, IPointerPress, IPointerHover
{
    Vector2 originalScale;
    bool pressed;

    /// <summary>Change of the scale in a second.</summary>
    public float ButtonScaleSpeed { get; set; } = 1;

    public float ScalePressed { get; set; } = .9f;

    public void OnPointerDown(PointerEvent pointer) => pressed = Get<UIControl>() is not { IsUsable: false };

    public void OnPointerUp(PointerEvent pointer) => pressed = false;

    public void OnPointerEnter(PointerEvent pointer) { }

    public void OnPointerExit(PointerEvent pointer) => pressed = false;

    protected override void OnStart() => originalScale = Object.LocalScale;

    protected override void OnDisable() => pressed = false;

    protected override void OnUpdate()
    {
        var way = originalScale * (pressed ? ScalePressed : 1) - Object.LocalScale;
        if (way.LengthSquared() >= 1e-4f) Object.LocalScale += way * Math.Min(1, ButtonScaleSpeed * Time.Delta / way.Length());
    }
}
