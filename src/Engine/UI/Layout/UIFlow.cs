namespace Lumavale.Engine;

/// <summary>
/// Puts its children one after another like the words of a text: as many side by side as the width takes, then the next row.
/// Only children of the same width share a row. All keep their size.
/// </summary>
public sealed class UIFlow : UILayout, ILayoutContent
{
    /// <summary>Distance between two neighbours, sideways and downwards.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Distance between the edges of the rectangle and the children.</summary>
    public Margins Padding { get; set => Set(ref field, value); }

    public float Measure(int axis)
    {
        float size = 0;
        ForEachRow((_, width, _, bottom) => size = Math.Max(size, axis == 0 ? width : bottom));
        return size + Padding.Along(axis);
    }

    protected internal override void Apply(int axis)
    {
        float left = Padding.Before(0);
        float room = Object.Rect!.Size.X - Padding.Along(0);
        float top = Padding.Before(1);
        ForEachRow((row, width, rowTop, _) =>
        {
            float x = left + (room - width) / 2;
            foreach (var child in row)
            {
                LayoutNode.Place(child, axis, axis == 0 ? x : top + rowTop, Wanted(child, axis));
                x += Wanted(child, 0) + Spacing;
            }
        });
    }

    /// <summary>Calls <paramref name="tell"/> for each row with its children, its width, its top and its bottom.</summary>
    void ForEachRow(Action<List<UIRect>, float, float, float> tell)
    {
        var children = TakeChildren();
        var row = ListPool<UIRect>.Take();
        float room = Object.Rect!.Size.X - Padding.Along(0);
        float width = 0;
        float top = 0;
        float height = 0;
        foreach (var child in children)
        {
            float own = Wanted(child, 0);
            if (row.Count > 0 && (width + Spacing + own > room + .01f || Wanted(row[0], 0) != own))
            {
                tell(row, width, top, top + height);
                top += height + Spacing;
                width = height = 0;
                row.Clear();
            }
            width += own + (row.Count > 0 ? Spacing : 0);
            height = Math.Max(height, Wanted(child, 1));
            row.Add(child);
        }
        if (row.Count > 0) tell(row, width, top, top + height);
        ListPool<UIRect>.Return(row);
        ListPool<UIRect>.Return(children);
    }
}
