namespace Lumavale.Engine;

/// <summary>
/// Sizes its rectangle, or places what lies in it. It runs before the picture of a frame in which the rectangle, its children or their
/// content changed, and costs nothing in any other. Switched off, it leaves everything where it is.
/// Each layout sets its widths before its heights, so that a text knows its width when it is asked for its height.
/// </summary>
public abstract class UILayout : Component
{
    /// <summary>Brings every layout up to date now, instead of before the next picture.</summary>
    public static void Now() => LayoutNode.RunAll();

    /// <summary>Tells that what lies on an object wants another size than before: a text was set, a list has more rows.</summary>
    public static void ContentChanged(SceneObject target) => target.Rect?.Layout?.Mark();

    /// <summary>Sizes or places along one axis: 0 for x, 1 for y.</summary>
    protected internal abstract void Apply(int axis);

    protected internal override void OnEnable()
    {
        if (Object.Rect is not { } rect) throw new InvalidOperationException("A layout needs a rectangle");
        rect.Layout ??= new LayoutNode(rect);
        rect.Layout.Add(this);
    }

    protected internal override void OnDisable() => Object.Rect?.Layout?.Remove(this);

    /// <summary>For setters: changes the field, and makes the layout run again.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsOn) Object.Rect?.Layout?.Mark();
    }

    /// <summary>How large a rectangle wants to be: what its <see cref="UILayoutElement"/> says, else what its <see cref="UIFit"/> finds, else as it is.</summary>
    protected static float Wanted(UIRect rect, int axis)
    {
        var element = rect.Object.Get<UILayoutElement>();
        float size = element?.SizeOn(axis) ?? -1;
        if (size >= 0) return size;
        size = rect.Object.Get<UIFit>() is { IsOn: true } fit && fit.Fits(axis) ? fit.Measure(axis) : rect.Size[axis];
        return Math.Max(size, element?.Min[axis] ?? 0);
    }

    /// <summary>The active children to be placed, in their order; return the list to its <see cref="ListPool{T}"/> afterwards.</summary>
    protected List<UIRect> TakeChildren()
    {
        var children = ListPool<UIRect>.Take();
        // This asks for Enabled, not IsOn: a layout may run while its later children are still coming on.
        foreach (var child in Object.Children)
            if (child.ActiveSelf && child.Rect is { } rect && child.Get<UILayoutElement>() is not { Ignored: true, Enabled: true }) children.Add(rect);
        return children;
    }
}

/// <summary>Something that knows how large it wants to be: a text, a row of things.</summary>
public interface ILayoutContent
{
    /// <summary>The wanted width (axis 0), or the wanted height (axis 1) at the width that the rectangle has now.</summary>
    float Measure(int axis);
}
