namespace Lumavale.Engine;

/// <summary>How a row or column is turned, where there is room in the other direction only.</summary>
public enum LineTurn
{
    None,
    /// <summary>It runs along the other axis, first child first.</summary>
    Across,
    /// <summary>The same, last child first: the lowest child of a column comes to stand at the left.</summary>
    Back,
}

/// <summary>Puts its children side by side, in their order. Where there is too little room, all of them become smaller.</summary>
public abstract class UILine(int main) : UILayout, ILayoutContent
{
    public LineTurn Turn { get; set => Set(ref field, value); }

    /// <summary>Distance between two neighbours.</summary>
    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Distance between the edges of the rectangle and the children.</summary>
    public Margins Padding { get; set => Set(ref field, value); }

    /// <summary>
    /// Where the children stand ("left", "top-right", "center"). "stretch-x" and "stretch-y" make them fill the rectangle. Children that fill
    /// the length of the line share it equally; one with a <see cref="UILayoutElement"/> takes its Share.
    /// </summary>
    public Anchors Align { get; set => Set(ref field, value); } = Anchors.Center;

    /// <summary>The axis that the children follow.</summary>
    int Main => Turn == LineTurn.None ? main : 1 - main;

    public float Measure(int axis)
    {
        var children = TakeChildren();
        float size = 0;
        foreach (var child in children) size = axis == Main ? size + SizeAlong(child, roomPerShare: 0) + Spacing : Math.Max(size, Wanted(child, axis));
        if (axis == Main && children.Count > 0) size -= Spacing;
        ListPool<UIRect>.Return(children);
        return size + Padding.Along(axis);
    }

    protected internal override void Apply(int axis)
    {
        var children = TakeChildren();
        if (Turn == LineTurn.Back) children.Reverse();
        float start = Padding.Before(axis);
        float room = Object.Rect!.Size[axis] - Padding.Along(axis);
        if (axis == Main) PlaceAlong(children, start, room);
        else
            foreach (var child in children)
            {
                float size = Align.Stretches(axis) ? room : Wanted(child, axis);
                LayoutNode.Place(child, axis, start + (room - size) * Align.Before(axis), size);
            }
        ListPool<UIRect>.Return(children);
    }

    void PlaceAlong(List<UIRect> children, float start, float room)
    {
        float shares = 0;
        float wanted = 0;
        room -= Spacing * (children.Count - 1);
        foreach (var child in children)
        {
            shares += ShareOf(child);
            wanted += SizeAlong(child, roomPerShare: 0);
        }
        float spare = Math.Max(0, room - wanted);
        float squeeze = wanted > room && room > 0 ? room / wanted : 1;
        if (shares == 0) start += spare * Align.Before(Main);
        foreach (var child in children)
        {
            float size = SizeAlong(child, shares > 0 ? spare / shares : 0) * squeeze;
            LayoutNode.Place(child, Main, start, size);
            start += size + Spacing;
        }
    }

    /// <summary>A child with a share takes that much of the room that the others leave.</summary>
    float SizeAlong(UIRect child, float roomPerShare)
    {
        float share = ShareOf(child);
        return share > 0 ? Math.Max(0, share * roomPerShare) : Wanted(child, Main);
    }

    float ShareOf(UIRect child) => child.Object.Get<UILayoutElement>()?.Share ?? (Align.Stretches(Main) ? 1 : 0);
}
