using System.Numerics;

namespace Lumavale.UI;

/// <summary>Makes the items of a scroll view smaller near its edges. It belongs on the object of the scroll view.</summary>
public sealed class ScrollShrink : Component
{
    static readonly int off = Animator.Hash("Off");

    public enum Directions { Horizontal, Vertical }

    public Directions direction;
    /// <summary>Two arrows that stay hidden: each frame sets their trigger "Off".</summary>
    public Animator? leftArrowAnim, rightArrowAnim;
    /// <summary>Distance from an edge at which an item begins to shrink.</summary>
    public float edgeShrinkProximity = 100;
    public float minScale;
    public float maxScale = 1;

    UIScroll scrollRect = null!;
    List<ScrollShrinkItem> scrollItems = [];

    int Axis => (int)direction;

    protected override void OnEnable()
    {
        scrollRect = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");
        var contentPivot = scrollRect.Content.Pivot;
        contentPivot[Axis] = direction == Directions.Horizontal ? 0 : 1; // its left or its upper edge
        scrollRect.Content.Pivot = contentPivot;
        var viewPivot = scrollRect.View.Pivot;
        viewPivot[Axis] = .5f;
        scrollRect.View.Pivot = viewPivot;
        scrollItems = scrollRect.Content.Object.GetAllBelow<ScrollShrinkItem>(includeInactive: true);
    }

    protected override void OnUpdate()
    {
        float half = scrollRect.View.Size[Axis] / 2;
        float content = scrollRect.Content.AnchoredPosition[Axis];
        foreach (var item in scrollItems)
        {
            float toEdge = half - MathF.Abs(item.Object.Rect!.AnchoredPosition[Axis] + content);
            item.Object.LocalScale = new Vector2(Math.Clamp(Math.Clamp(toEdge, 0, edgeShrinkProximity) / edgeShrinkProximity, minScale, maxScale));
        }
        leftArrowAnim?.SetTrigger(off);
        rightArrowAnim?.SetTrigger(off);
    }
}
