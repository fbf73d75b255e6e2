using System.Numerics;

namespace Lumavale.UI;

/// <summary>Moves a rectangle that fills the window, and so all that it holds, once the window is wide enough.</summary>
public sealed class ShiftWhenWide : Component
{
    /// <summary>Both in pixels of the design.</summary>
    public float From { get; set; }
    public Vector2 By { get; set; }

    protected override void OnLateUpdate() => Object.Rect!.AnchoredPosition = Object.Rect.Size.X >= From ? By : default;
}
