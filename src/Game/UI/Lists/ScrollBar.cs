using System.Numerics;

namespace Lumavale.UI;

/// <summary>Shows where a vertical scroll view stands and how much it holds, while it moves and for a moment after.</summary>
public sealed class ScrollBar : Component
{
    const float ShownFor = .8f, FadeTime = .3f, LeastLength = 64;

    public required UIScroll Scroll { get; set; }
    /// <summary>Hangs from the top of the bar.</summary>
    public required UIRect Thumb { get; set; }
    /// <summary>Fades the bar in and out.</summary>
    public required UIGroup Group { get; set; }

    double movedAt;

    protected override void OnCreate() => Scroll.OnMoved.Add(Follow);

    protected override void OnDestroy() => Scroll.OnMoved.Remove(Follow);

    protected override void OnUpdate()
    {
        float since = Scroll.IsDragging ? 0 : (float)(Time.UnscaledNow - movedAt) - ShownFor;
        Group.Opacity = 1 - Math.Clamp(since / FadeTime, 0, 1);
    }

    void Follow()
    {
        float bar = Object.Rect!.Size.Y;
        float length = Math.Clamp(bar * Scroll.View.Size.Y / Math.Max(1, Scroll.Content.Size.Y), Math.Min(LeastLength, bar), bar);
        Thumb.SizeDelta = new Vector2(Thumb.SizeDelta.X, length);
        Thumb.AnchoredPosition = new Vector2(0, -(1 - Math.Clamp(Scroll.VerticalPosition, 0, 1)) * (bar - length));
        movedAt = Time.UnscaledNow;
    }
}
