using System.Numerics;

namespace Lumavale.UI;

/// <summary>A control gives way under the finger and springs back. One that can't be used stays still.</summary>
public sealed class PressFeel : Component, IPointerPress
{
    bool IsUsable => Get<UIControl>() is not { IsUsable: false };

    public void OnPointerDown(PointerEvent pointer)
    {
        if (IsUsable) Object.ScaleTo(new Vector2(.95f, .93f), .06f);
    }

    public void OnPointerUp(PointerEvent pointer) => Object.ScaleTo(1, .22f).Eased(Ease.OutBack);

    protected override void OnDisable() => Object.LocalScale = Vector2.One;
}
