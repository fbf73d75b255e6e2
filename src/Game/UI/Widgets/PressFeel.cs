using System.Numerics;

namespace Lumavale.UI;

/// <summary>A control gives way under the finger, springs back, and clicks. One that can't be used stays still.</summary>
public sealed class PressFeel : Component, IPointerPress, IPointerClick
{
    /// <summary>Heard with each click.</summary>
    public string Sound { get; set; } = "event:/ui/click";

    bool IsUsable => Get<UIControl>() is not { IsUsable: false };

    public void OnPointerDown(PointerEvent pointer)
    {
        if (IsUsable) Object.ScaleTo(new Vector2(.95f, .93f), .06f);
    }

    public void OnPointerUp(PointerEvent pointer) => Object.ScaleTo(1, .22f).Eased(Ease.OutBack);

    public void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable) Sounds.Play(Sound);
    }

    protected override void OnDisable() => Object.LocalScale = Vector2.One;
}
