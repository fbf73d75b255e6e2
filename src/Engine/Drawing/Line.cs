using System.Numerics;

namespace Lumavale.Engine;

/// <summary>A line through a row of points in the object's own coordinates.</summary>
public sealed class Line : Renderer
{
    readonly Ribbon ribbon = new();

    public List<Vector2> Points { get; set; } = [];

    public float Width { get; set; } = .1f;

    /// <summary>Times <see cref="Width"/>, from the first point (0) to the last (1).</summary>
    public Curve WidthOverLength { get; set; }

    public Gradient Colors { get; set; }

    /// <summary>The last point is joined to the first.</summary>
    public bool Closed { get; set; }

    /// <summary>Laid along the whole line.</summary>
    public Picture? Picture { get; set; }

    public override Box Bounds
    {
        get
        {
            if (Points.Count < 2) return default;
            Vector2 min = Points[0], max = min;
            foreach (var point in Points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
            return Box.Between(min, max).Grow(Width * 2);
        }
    }

    protected internal override void Draw(Painter painter, Color tint)
    {
        ribbon.Points.Clear();
        ribbon.Points.AddRange(Points);
        if (Closed && Points.Count > 2) ribbon.Points.Add(Points[0]);
        ribbon.Draw(painter, Width, WidthOverLength, Colors, tint, Picture, Closed);
    }
}
