using System.Numerics;

namespace Lumavale.UI;

/// <summary>Tells where the scroll view around it stands in its content, while that moves and a moment longer.</summary>
public sealed class ScrollBar : Component
{
    const float ShortestThumb = 72, FadeTime = .2f;

    float movedAt = float.NegativeInfinity;

    /// <summary>Hangs from the top of the bar.</summary>
    public required UIRect Thumb { get; set; }

    /// <summary>Fades while nothing moves.</summary>
    public required UIGroup Group { get; set; }

    public float StaysFor { get; set; } = .8f;

    UIScroll Scroll => field ??= Object.GetAbove<UIScroll>() ?? throw new InvalidOperationException($"{this} lies in no scroll view");

    protected override void OnCreate()
    {
        Group.Opacity = 0;
        Scroll.OnMoved.Add(Follow);
    }

    protected override void OnDestroy() => Scroll.OnMoved.Remove(Follow);

    protected override void OnUpdate()
    {
        float step = Time.UnscaledDelta / FadeTime;
        Group.Opacity += Time.UnscaledNow < movedAt + StaysFor ? step : -step;
    }

    void Follow()
    {
        float way = Object.Rect!.Size.Y, share = Scroll.View.Size.Y / Math.Max(1, Scroll.Content.Size.Y);
        if (share >= 1) return;
        float length = Math.Max(ShortestThumb, way * share), position = Math.Clamp(Scroll.VerticalPosition, 0, 1);
        Thumb.SizeDelta = Thumb.SizeDelta with { Y = length };
        Thumb.AnchoredPosition = new Vector2(0, (position - 1) * (way - length));
        movedAt = Time.UnscaledNow;
    }
}
