using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Keeps one element of a vertical scroll view in sight: while its row is scrolled out, it hangs at the edge where the row has left.
/// It stands on the object of the scroll view.
/// </summary>
public sealed class StickyScroll : Component
{
    const float targetScrollDuration = .25f;

    /// <summary>What stays in sight; it lies in its row.</summary>
    public UIRect? targetRect;

    UIRect? targetRectParent;
    UIScroll scrollView = null!;
    float halfViewportRectHeight, previousScrollPosition;
    bool isStuckToTop, isStuckToBottom, isStickyScrollRegistered;
    CancellationTokenSource? cancellationTokenSource;

    /// <summary>Another element, in another row; the one before goes back to its own.</summary>
    public void SetTarget(UIRect? _target, UIRect? _targetParent)
    {
        PutIntoRow();
        (targetRect, targetRectParent) = (_target, _targetParent);
        if (_target == null || _targetParent == null) return;
        PutIntoRow();
        RegisterStickyScroll();
        CheckViewportBounds();
    }

    /// <summary>Begins to follow the list, at its top.</summary>
    public void RegisterStickyScroll()
    {
        if (isStickyScrollRegistered) return;
        isStickyScrollRegistered = true;
        scrollView.OnMoved.Add(CheckViewportBounds);
        previousScrollPosition = scrollView.VerticalPosition;
        if (scrollView.VerticalPosition != 1) scrollView.VerticalPosition = 1;
        else CheckViewportBounds();
    }

    /// <summary>Stops following; the element stays where it is.</summary>
    public void UnregisterStickyScroll()
    {
        if (!isStickyScrollRegistered) return;
        isStickyScrollRegistered = false;
        scrollView.OnMoved.Remove(CheckViewportBounds);
        scrollView.StopMovement();
        cancellationTokenSource?.Cancel();
    }

    /// <summary>Brings the row into the view.</summary>
    public void ScrollToTargetElement()
    {
        cancellationTokenSource?.Cancel();
        cancellationTokenSource = new CancellationTokenSource();
        ScrollToTargetElementAsync(cancellationTokenSource.Token).Forget(ToString());
    }

    async Task ScrollToTargetElementAsync(CancellationToken token)
    {
        var (content, row) = (scrollView.Content, targetRectParent!);
        float y = row.AnchoredPosition.Y, height = row.Size.Y, view = 2 * halfViewportRectHeight;
        Vector2 start = content.AnchoredPosition, target = start;
        if (target.Y > -y - height / 2) target.Y = -y - height / 2;
        else if (height / 2 - y > view + target.Y) target.Y = height - y - view;
        scrollView.Velocity = new Vector2(0, 1);
        for (float elapsed = 0; elapsed < targetScrollDuration; elapsed += Time.Delta)
        {
            content.AnchoredPosition = Vector2.Lerp(start, target, elapsed / targetScrollDuration);
            if (await Wait.NextFrame(token).OrCancelled()) return;
        }
        content.AnchoredPosition = target;
        scrollView.StopMovement();
    }

    protected override void OnCreate()
    {
        scrollView = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");
        halfViewportRectHeight = scrollView.View.Size.Y / 2;
        if (targetRect == null) return;
        targetRectParent = targetRect.Object.Parent!.Rect;
        targetRectParent!.Object.Position = targetRect.Object.Position;
    }

    protected override void OnEnable()
    {
        if (targetRect == null) return;
        isStuckToTop = isStuckToBottom = false;
        RegisterStickyScroll();
        CheckViewportBounds();
    }

    protected override void OnDisable()
    {
        if (targetRect != null) UnregisterStickyScroll();
    }

    void CheckViewportBounds()
    {
        if (!targetRect.Exists() || !targetRectParent.Exists()) return;
        float position = scrollView.VerticalPosition, edge = halfViewportRectHeight;
        float top = scrollView.View.Object.ToLocal(targetRectParent.Object.Position).Y, bottom = top - targetRectParent.Size.Y;
        bool movesDown = position < previousScrollPosition;
        previousScrollPosition = position;
        if (movesDown && top >= edge && !isStuckToTop) Pin(toTop: true);
        else if (!movesDown && bottom <= -edge && !isStuckToBottom) Pin(toTop: false);
        else if (top <= edge && isStuckToTop || bottom >= -edge && isStuckToBottom) Release();
    }

    void Pin(bool toTop)
    {
        (isStuckToTop, isStuckToBottom) = (toTop, !toTop);
        var element = targetRect!;
        element.Object.SetParent(scrollView.View.Object);
        element.Anchors = element.Anchors with { Min = new Vector2(element.AnchorMin.X, toTop ? 1 : 0), Max = new Vector2(element.AnchorMax.X, toTop ? 1 : 0) };
        element.Pivot = new Vector2(.5f, toTop ? 1 : 0);
        element.Size = targetRectParent!.Size;
        element.AnchoredPosition = new Vector2(element.AnchoredPosition.X, 0);
    }

    void Release()
    {
        isStuckToTop = isStuckToBottom = false;
        PutIntoRow();
    }

    void PutIntoRow()
    {
        if (!targetRect.Exists() || !targetRectParent.Exists()) return;
        targetRect.Object.SetParent(targetRectParent.Object);
        targetRectParent.Pivot = new Vector2(.5f, 1);
        (targetRect.Pivot, targetRect.Anchors, targetRect.SizeDelta, targetRect.AnchoredPosition) = (new Vector2(.5f), Anchors.Stretch, default, default);
    }
}
