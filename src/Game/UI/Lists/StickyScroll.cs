using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Keeps one element of a vertical list in sight. While the element's row is above or below the view, the element stands at that edge of the view. This
/// component belongs on the object of the <see cref="UIScroll"/>.
/// </summary>
public sealed class StickyScroll : Component
{
    const float targetScrollDuration = .25f;

    /// <summary>The element to keep in sight. Its parent is its row.</summary>
    public UIRect? targetRect;

    UIRect? targetRectParent;
    bool isStuckToTop, isStuckToBottom, isStickyScrollRegistered;
    float previousScrollPosition;
    Tween scrolling;

    UIScroll Scroll => field ??= Get<UIScroll>() ?? throw new InvalidOperationException($"{this} has no scroll view");

    /// <summary>Puts the present element back into its row, and keeps another one in sight; null for none.</summary>
    public void SetTarget(UIRect? _target, UIRect? _targetParent)
    {
        PutIntoRow();
        targetRect = _target;
        targetRectParent = _targetParent;
        if (!targetRect.Exists() || !targetRectParent.Exists()) return;
        PutIntoRow();
        RegisterStickyScroll();
        CheckViewportBounds();
    }

    /// <summary>Scrolls the list to its top, and begins to follow it.</summary>
    public void RegisterStickyScroll()
    {
        if (isStickyScrollRegistered) return;
        isStickyScrollRegistered = true;
        Scroll.OnMoved.Add(CheckViewportBounds);
        previousScrollPosition = Scroll.VerticalPosition;
        Scroll.VerticalPosition = 1;
        CheckViewportBounds();
    }

    /// <summary>Stops the list's movement, and no longer follows it. The element stays where it is.</summary>
    public void UnregisterStickyScroll()
    {
        if (!isStickyScrollRegistered) return;
        isStickyScrollRegistered = false;
        Scroll.OnMoved.Remove(CheckViewportBounds);
        Scroll.StopMovement();
        scrolling.Kill();
    }

    /// <summary>Scrolls until the element's row is in view.</summary>
    public void ScrollToTargetElement()
    {
        scrolling.Kill();
        if (!targetRectParent.Exists()) return;
        float top = -targetRectParent.AnchoredPosition.Y;
        float height = targetRectParent.Size.Y;
        float view = Scroll.View.Size.Y;
        var target = Scroll.Content.AnchoredPosition;
        if (target.Y > top - height / 2) target.Y = top - height / 2; // with half a row above it
        else if (target.Y + view < top + height / 2) target.Y = top + height - view; // at the bottom, a row that is half in view stays
        target.Y = Math.Clamp(target.Y, 0, Math.Max(0, Scroll.Content.Size.Y - view));
        Scroll.StopMovement();
        scrolling = Scroll.Content.AnchoredMoveTo(target, targetScrollDuration).Eased(Ease.Linear);
    }

    protected override void OnEnable()
    {
        if (!targetRect.Exists()) return;
        targetRectParent ??= targetRect.Object.Parent?.Rect;
        RegisterStickyScroll();
        CheckViewportBounds();
    }

    protected override void OnDisable()
    {
        if (targetRect.Exists()) UnregisterStickyScroll();
    }

    void CheckViewportBounds()
    {
        float position = Scroll.VerticalPosition;
        bool movesDown = position < previousScrollPosition;
        previousScrollPosition = position;
        if (!targetRect.Exists() || !targetRectParent.Exists()) return;

        var view = Scroll.View.Area;
        float top = RowInView.Y;
        float bottom = top - targetRectParent.Size.Y;
        bool isBackAtTop = isStuckToTop && top <= view.Top;
        bool isBackAtBottom = isStuckToBottom && bottom >= view.Bottom;
        if (movesDown && top >= view.Top && !isStuckToTop) Stick(toTop: true);
        else if (!movesDown && bottom <= view.Bottom && !isStuckToBottom) Stick(toTop: false);
        else if (isBackAtTop || isBackAtBottom) PutIntoRow();
    }

    /// <summary>
    /// The middle of the row's upper edge, in the view's own coordinates. World positions would be useless while a panel opens, because its scale begins at 0.
    /// </summary>
    Vector2 RowInView => Scroll.Content.Object.LocalPosition + targetRectParent!.Object.LocalPosition;

    /// <summary>Moves the element to an edge of the view. It keeps the size and the horizontal position that it had in its row.</summary>
    void Stick(bool toTop)
    {
        isStuckToTop = toTop;
        isStuckToBottom = !toTop;
        var element = targetRect!;
        var view = Scroll.View;
        var size = element.Size;
        float x = RowInView.X - view.Area.Center.X;
        element.Object.SetParent(view.Object, keepWorldPose: false);
        element.Anchors = Anchors.Parse(toTop ? "top" : "bottom");
        element.Pivot = new Vector2(.5f, toTop ? 1 : 0);
        element.SizeDelta = size;
        element.AnchoredPosition = new Vector2(x, 0);
    }

    /// <summary>Moves the element back into its row, which it fills. The row's pivot must be at its upper edge for <see cref="RowInView"/>.</summary>
    void PutIntoRow()
    {
        if (!targetRect.Exists() || !targetRectParent.Exists()) return;
        isStuckToTop = false;
        isStuckToBottom = false;
        targetRect.Object.SetParent(targetRectParent.Object, keepWorldPose: false);
        targetRect.Anchors = Anchors.Stretch;
        targetRect.Pivot = new Vector2(.5f);
        targetRect.SizeDelta = default;
        targetRect.AnchoredPosition = default;
        targetRectParent.Pivot = new Vector2(.5f, 1);
    }
}
