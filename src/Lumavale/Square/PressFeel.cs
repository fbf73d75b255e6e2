using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>A control gives way under the finger, springs back, and clicks.</summary>
public sealed class PressFeel : Component, IPointerPress, IPointerClick
{
    public void OnPointerDown(PointerEvent pointer) => Object.ScaleTo(new Vector2(.95f, .93f), .06f);

    public void OnPointerUp(PointerEvent pointer) => Object.ScaleTo(1, .22f).Eased(Ease.OutBack);

    public void OnPointerClick(PointerEvent pointer) => Sounds.Play("event:/ui/click");
}
