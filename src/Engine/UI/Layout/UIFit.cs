namespace Lumavale.Engine;

/// <summary>
/// Makes its rectangle as large as the text, the row or the column on the same object needs; with a turned line, width and height change roles.
/// </summary>
public sealed class UIFit : UILayout
{
    public bool Width { get; set => Set(ref field, value); }

    public bool Height { get; set => Set(ref field, value); }

    internal bool Fits(int axis)
    {
        bool isTurned = Object.Get<UILine>() is { IsOn: true, Turn: not LineTurn.None };
        return (axis == 0) != isTurned ? Width : Height;
    }

    /// <summary>The largest size that anything on the object wants.</summary>
    internal float Measure(int axis)
    {
        // The width comes first, because it decides how much height the content needs.
        if (axis == 1) Object.Rect!.Layout!.Apply(0);
        float size = 0;
        foreach (var component in Object.Components)
            if (component is ILayoutContent content) size = Math.Max(size, content.Measure(axis));
        return size;
    }

    protected internal override void Apply(int axis)
    {
        if (!Fits(axis)) return;
        var size = Object.Rect!.Size;
        size[axis] = Wanted(Object.Rect, axis);
        Object.Rect.Size = size;
    }
}
