using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// The rectangle of an object in the user interface. Its edges are tied to anchors: places in the parent's rectangle, from (0, 0) at its lower left to
/// (1, 1). Where both anchors of an axis coincide, <see cref="SizeDelta"/> is the size. Where they differ, the rectangle stretches with the parent, and
/// <see cref="SizeDelta"/> is added to the size between the anchors.
/// </summary>
public sealed class UIRect : Component
{
    Box area;
    Vector2 positionInParent;

    /// <summary>The anchors as an author writes them: a place ("top", "bottom-left", "center"), "stretch", "stretch-x top" ..., or four numbers.</summary>
    public Anchors Anchors { get; set => Set(ref field, value); } = Anchors.Center;

    [NotAuthored]
    public Vector2 AnchorMin { get => Anchors.Min; set => Anchors = Anchors with { Min = value }; }

    [NotAuthored]
    public Vector2 AnchorMax { get => Anchors.Max; set => Anchors = Anchors with { Max = value }; }

    /// <summary>The point that is placed, and around which the rectangle turns and grows: (0, 0) is its lower left corner, (1, 1) the upper right.</summary>
    public Vector2 Pivot { get; set => Set(ref field, value); } = new(.5f, .5f);

    /// <summary>
    /// The way from the anchors to the pivot. Where the anchors differ, it begins between them: in their middle when the pivot is in the middle of the
    /// rectangle.
    /// </summary>
    [Authored("At")]
    public Vector2 AnchoredPosition
    {
        get;
        set
        {
            PlaceBeforeAnimation = null;
            Set(ref field, value);
        }
    }

    /// <summary>The <see cref="AnchoredPosition"/> without what an animator is doing to it.</summary>
    public Vector2 RestPlace => PlaceBeforeAnimation ?? AnchoredPosition;

    internal Vector2? PlaceBeforeAnimation { get; set; }

    [Authored("Size")]
    public Vector2 SizeDelta
    {
        get;
        set
        {
            if (field == value) return;
            Set(ref field, value);
            Object?.Parent?.Rect?.Layout?.ChildResized();
        }
    } = new(100, 100);

    /// <summary>Distance of each edge from its anchor, inwards: left, top, right, bottom.</summary>
    [Shorthand]
    public Margins Margins
    {
        get
        {
            var min = AnchoredPosition - Pivot * SizeDelta;
            var max = min + SizeDelta;
            return new Margins(min.X, -max.Y, -max.X, min.Y);
        }
        set
        {
            var min = new Vector2(value.Left, value.Bottom);
            var max = new Vector2(-value.Right, -value.Top);
            SizeDelta = max - min;
            AnchoredPosition = min + Pivot * SizeDelta;
        }
    }

    /// <summary>The rectangle in the object's own coordinates; its pivot is at zero.</summary>
    public Box Area
    {
        get
        {
            Update();
            return area;
        }
    }

    /// <summary>The size as it is now. Setting it keeps the anchors.</summary>
    [NotAuthored]
    public Vector2 Size
    {
        get => Area.Size;
        set => SizeDelta = value - ParentArea.Size * (Anchors.Max - Anchors.Min);
    }

    public Box WorldBounds => Area.Transform(Object.LocalToWorld);

    /// <summary>Always false when the object is scaled to nothing.</summary>
    public bool ContainsWorldPoint(Vector2 world) => Matrix3x2.Invert(Object.LocalToWorld, out var inverse) && Area.Contains(Vector2.Transform(world, inverse));

    internal bool IsStale { get; private set; } = true;

    internal void MarkStale()
    {
        IsStale = true;
        Layout?.Check();
    }

    /// <summary>Null unless a layout sizes this rectangle or places its children.</summary>
    internal LayoutNode? Layout { get; set; }

    internal Vector2 PositionInParent
    {
        get
        {
            Update();
            return positionInParent;
        }
        set => AnchoredPosition = value - AnchorPoint(ParentArea);
    }

    Box ParentArea => Object.Parent?.Rect?.Area ?? default;

    Vector2 AnchorPoint(Box parent) => parent.Min + parent.Size * (Anchors.Min + (Anchors.Max - Anchors.Min) * Pivot);

    void Update()
    {
        if (!IsStale) return;
        var parent = ParentArea;
        var size = parent.Size * (Anchors.Max - Anchors.Min) + SizeDelta;
        area = new Box(-Pivot * size, size);
        positionInParent = AnchorPoint(parent) + AnchoredPosition;
        IsStale = false;
    }

    void Set<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value)) return;
        field = value;
        Object?.MarkMoved();
    }
}

/// <summary>Two places in the parent's rectangle, from (0, 0) at its lower left corner to (1, 1).</summary>
public readonly record struct Anchors(Vector2 Min, Vector2 Max)
{
    /// <summary>True when the two anchors differ along x (axis 0) or y (axis 1).</summary>
    public bool Stretches(int axis) => Min[axis] != Max[axis];

    /// <summary>The share of the parent's size before the anchor, from the left (axis 0) or from the top (axis 1).</summary>
    internal float Before(int axis) => axis == 0 ? Min.X : 1 - Max.Y;

    public static Anchors Center { get; } = new(new Vector2(.5f), new Vector2(.5f));
    public static Anchors Stretch { get; } = new(Vector2.Zero, Vector2.One);

    /// <summary>Reads "top-left", "stretch", "stretch-x bottom" (full width at the bottom), "left stretch-y" or four numbers.</summary>
    public static Anchors Parse(string text)
    {
        string[] words = text.Split([' ', '-', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 4 && NumberText.TryRead(words[0], out _))
        {
            float[] n = words.Select(number => NumberText.Read(number)).ToArray();
            return new Anchors(new Vector2(n[0], n[1]), new Vector2(n[2], n[3]));
        }
        var min = new Vector2(.5f);
        var max = new Vector2(.5f);
        for (int i = 0; i < words.Length; i++)
        {
            switch (words[i])
            {
                case "center": break;
                case "left": min.X = max.X = 0; break;
                case "right": min.X = max.X = 1; break;
                case "bottom": min.Y = max.Y = 0; break;
                case "top": min.Y = max.Y = 1; break;
                case "stretch" when i + 1 < words.Length && words[i + 1] is "x": (min.X, max.X) = (0, 1); i++; break;
                case "stretch" when i + 1 < words.Length && words[i + 1] is "y": (min.Y, max.Y) = (0, 1); i++; break;
                case "stretch": (min, max) = (Vector2.Zero, Vector2.One); break;
                default: throw new FormatException($"\"{words[i]}\" is no anchor");
            }
        }
        return new Anchors(min, max);
    }
}
