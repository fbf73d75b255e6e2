using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Makes a sideways scroll view come to rest with one of its items in the middle. It belongs on the object of the scroll view, whose viewport must have its
/// pivot at the left edge.
/// </summary>
public sealed class HorizontalScrollSnap : Component, IPointerDrag
{
    public enum ScrollStates { Idle, DragStart, Dragging, DragEnd, FreeMoving, Snapping }

    /// <summary>The parent of the items; null for the content of the scroll view.</summary>
    public UIRect? overrideContent;
    /// <summary>Speed below which the view snaps to an item.</summary>
    public float startSnapThresholdSpeed = 500;
    public float snappingSpeed = 750;
    /// <summary>Speed on the way to an item that was chosen with <see cref="SetTargetItem"/>.</summary>
    public float targetedSnappingSpeed = 3000;

    UIScroll scrollRect = null!;
    UIRect[] scrollItems = [];
    Vector2 contentPos, targetContentPos;
    bool targetIndexOverriden;
    int snapIndex;

    [NotAuthored]
    public ScrollStates ScrollState { get; private set; }

    UIRect Content => scrollRect.Content;

    /// <summary>Reads the items again. Call it when items were added or removed.</summary>
    public void RefreshItemList() => scrollItems = [.. (overrideContent ?? Content).Object.Children.Select(child => child.Rect).OfType<UIRect>()];

    public UIRect GetSnappedItem() => scrollItems[snapIndex];

    public void NextItem()
    {
        if (snapIndex + 1 < scrollItems.Length) SetTargetItem(snapIndex + 1);
    }

    public void PreviousItem()
    {
        if (snapIndex > 0) SetTargetItem(snapIndex - 1);
    }

    public void SetTargetItem(int index)
    {
        targetIndexOverriden = true;
        snapIndex = index;
        SetState(ScrollStates.Snapping);
        AimAt(index);
    }

    /// <summary>The item nearest to the middle of the view; it becomes the target.</summary>
    public int GetNearestItem()
    {
        int best = 0;
        float bestDistance = Content.Size.X;
        for (int i = 0; i < scrollItems.Length; i++)
        {
            float distance = MathF.Abs(Offset(i));
            if (distance < bestDistance)
            {
                best = i;
                bestDistance = distance;
            }
        }
        if (scrollItems.Length > 0) AimAt(best);
        return best;
    }

    public void SetState(ScrollStates state)
    {
        ScrollState = state;
        if (state != ScrollStates.Snapping) return;
        contentPos = Content.AnchoredPosition;
        scrollRect.StopMovement();
        if (!targetIndexOverriden) snapIndex = GetNearestItem();
    }

    public void OnDragStart(PointerEvent pointer)
    {
        targetIndexOverriden = false;
        SetState(ScrollStates.DragStart);
    }

    public void OnDrag(PointerEvent pointer) => SetState(ScrollStates.Dragging);

    public void OnDragEnd(PointerEvent pointer) => SetState(ScrollStates.DragEnd);

    protected override void OnCreate()
    {
        scrollRect = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");
        Content.Anchors = Anchors.Center;
        Content.Pivot = new Vector2(0, Content.Pivot.Y);
        RefreshItemList();
    }

    protected override void OnUpdate()
    {
        if (ScrollState == ScrollStates.DragEnd) SetState(ScrollStates.FreeMoving);
        if (ScrollState == ScrollStates.FreeMoving && MathF.Abs(scrollRect.Velocity.X) < startSnapThresholdSpeed) SetState(ScrollStates.Snapping);
        if (ScrollState == ScrollStates.Snapping && scrollItems.Length > 0) Snap();
    }

    void Snap()
    {
        float most = (targetIndexOverriden ? targetedSnappingSpeed : snappingSpeed) * Time.Delta;
        float way = targetContentPos.X - contentPos.X;
        contentPos.X = MathF.Abs(way) <= most ? targetContentPos.X : contentPos.X + MathF.Sign(way) * most;
        Content.AnchoredPosition = contentPos;
        if (MathF.Abs(Offset(snapIndex)) >= 1) return;
        Content.AnchoredPosition -= new Vector2(Offset(snapIndex), 0);
        targetIndexOverriden = false;
        SetState(ScrollStates.Idle);
    }

    void AimAt(int index) => targetContentPos = Content.AnchoredPosition - new Vector2(Offset(index), 0);

    /// <summary>How far an item is to the right of the middle.</summary>
    float Offset(int index) => scrollItems[index].AnchoredPosition.X + Content.AnchoredPosition.X - scrollRect.View.Size.X * scrollRect.View.Pivot.X;
}
