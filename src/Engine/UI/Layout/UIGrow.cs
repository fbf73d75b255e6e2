using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Enlarges all that lies in its rectangle while a part of it is small on the screen: a phone's popup can then be read on a desktop. The rectangle itself
/// stays as large as its parent.
/// </summary>
public sealed class UIGrow : UILayout
{
    /// <summary>The largest factor by which things grow.</summary>
    const float Most = 1.4f;

    /// <summary>The share of the parent's width and height that the part may take. This width leaves an upright screen as it is.</summary>
    static readonly Vector2 share = new(.75f, .9f);

    /// <summary>A direct child of the rectangle.</summary>
    public required UIRect Part { get; set; }

    /// <summary>How far things hang over the part's upper edge.</summary>
    public float Above { get; set => Set(ref field, value); }

    /// <summary>How far things hang over the part's lower edge.</summary>
    public float Below { get; set => Set(ref field, value); }

    protected internal override void Apply(int axis)
    {
        if (axis == 0) return; // both axes are done at once, in the second call
        var screen = Object.Parent!.Rect!.Size;
        var part = Part.Area;
        float middle = Part.PositionInParent.Y;
        float top = middle + part.Max.Y + Above;
        float bottom = middle + part.Min.Y - Below;
        var room = screen * share / new Vector2(part.Width, top - bottom);
        float scale = Math.Clamp(Math.Min(room.X, room.Y), 1, Most);
        // The part may reach this far from the screen's middle. Half of the space that the share leaves at each edge stays free.
        float edge = screen.Y * (1 + share.Y) / 4;
        var rect = Object.Rect!;
        Object.LocalScale = new Vector2(scale);
        rect.SizeDelta = screen / scale - screen;
        rect.AnchoredPosition = scale == 1 ? default : new Vector2(0, Math.Min(0, edge - top * scale) + Math.Max(0, -edge - bottom * scale));
    }
}
