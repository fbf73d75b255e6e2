using System.Numerics;

namespace Lumavale.UI;

/// <summary>Shows where a vertical scroll view stands and how much it holds, while it moves and for a moment after.</summary>
public sealed class ScrollBar : Component
{
    const float ShownFor = .8f, FadeTime = .3f, LeastLength = 64;

    public required UIScroll scroll;
    /// <summary>Hangs from the top of the bar.</summary>
    public required UIRect thumb;
    /// <summary>What comes and goes.</summary>
    public required UIGroup group;

    float movedAt;

    protected override void OnCreate() => scroll.OnMoved.Add(Follow);

    protected override void OnDestroy() => scroll.OnMoved.Remove(Follow);

    protected override void OnUpdate()
    {
        float since = scroll.IsDragging ? 0 : Time.UnscaledNow - movedAt - ShownFor;
        group.Opacity = 1 - Math.Clamp(since / FadeTime, 0, 1);
    }

    void Follow()
    {
        float bar = Object.Rect!.Size.Y, length = Math.Clamp(bar * scroll.View.Size.Y / Math.Max(1, scroll.Content.Size.Y), Math.Min(LeastLength, bar), bar);
        thumb.SizeDelta = new Vector2(thumb.SizeDelta.X, length);
        thumb.AnchoredPosition = new Vector2(0, -(1 - Math.Clamp(scroll.VerticalPosition, 0, 1)) * (bar - length));
        movedAt = Time.UnscaledNow;
    }
}
