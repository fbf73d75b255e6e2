using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Puts its children in cells of one size, row by row from the upper left.</summary>
public sealed class UIGrid : UILayout, ILayoutContent
{
    public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);

    /// <summary>Distance between two neighbours, sideways and downwards.</summary>
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Distance between the edges of the rectangle and the cells.</summary>
    public Margins Padding { get; set => Set(ref field, value); }

    /// <summary>Cells in a row; 0 for as many as the width takes.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Where the cells stand in the rectangle. A last row with fewer cells is aligned in the same way.</summary>
    public Anchors Align { get; set => Set(ref field, value); } = Anchors.Parse("top");

    public float Measure(int axis)
    {
        var children = TakeChildren();
        int count = children.Count;
        int columns = ColumnsFor(count);
        ListPool<UIRect>.Return(children);
        return Length(axis, axis == 0 ? columns : Rows(count, columns)) + Padding.Along(axis);
    }

    protected internal override void Apply(int axis)
    {
        var children = TakeChildren();
        int columns = ColumnsFor(children.Count);
        float start = Padding.Before(axis);
        float room = Object.Rect!.Size[axis] - Padding.Along(axis);
        for (int i = 0; i < children.Count; i++)
        {
            int row = i / columns;
            int index = axis == 0 ? i % columns : row;
            int inLine = axis == 0 ? Math.Min(columns, children.Count - row * columns) : Rows(children.Count, columns);
            float place = start + (room - Length(axis, inLine)) * Align.Before(axis) + index * (CellSize[axis] + Spacing[axis]);
            LayoutNode.Place(children[i], axis, place, CellSize[axis]);
        }
        ListPool<UIRect>.Return(children);
    }

    int ColumnsFor(int count)
    {
        if (Columns > 0) return Math.Min(Columns, Math.Max(1, count));
        float room = Object.Rect!.Size.X - Padding.Along(0) + Spacing.X;
        return Math.Clamp((int)(room / (CellSize.X + Spacing.X) + .001f), 1, Math.Max(1, count));
    }

    float Length(int axis, int cells) => cells == 0 ? 0 : cells * (CellSize[axis] + Spacing[axis]) - Spacing[axis];

    static int Rows(int count, int columns) => (count + columns - 1) / columns;
}
