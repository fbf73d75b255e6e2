using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Covers its rectangle with its tint, except for holes; pointers go through the holes only.</summary>
public sealed class UICurtain : UIGraphic
{
    /// <summary>Places of the interface or of the world that stay open; their rectangles are followed as they move.</summary>
    public List<UIRect> Holes { get; set; } = [];

    /// <summary>Rounds the corners of the holes.</summary>
    public Corners Corners { get; set; }

    protected internal override bool TakesPointer(Vector2 world)
    {
        foreach (var hole in Holes)
            if (IsOpen(hole) && hole.ContainsWorldPoint(world)) return false;
        return base.TakesPointer(world);
    }

    protected internal override void Draw(Painter painter, Color tint)
    {
        using var holes = painter.KeepState();
        foreach (var hole in Holes)
            if (IsOpen(hole)) painter.CutOut(hole.Area, hole.Object.LocalToWorld, Corners);
        painter.FillRect(Bounds, tint);
    }

    static bool IsOpen(UIRect hole) => hole.Exists() && hole.Object.IsActive;
}
