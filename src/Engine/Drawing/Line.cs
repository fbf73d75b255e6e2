using System.Numerics;

namespace Lumavale.Engine;

/// <summary>A line through a row of points in the object's own coordinates.</summary>
public sealed class Line : Renderer
{
    readonly Ribbon ribbon = new();

    public List<Vector2> Points { get; set; } = [];

    public float Width { get; set; } = .1f;

    public Gradient Colors { get; set; }

    /// <summary>Stretched along the whole line.</summary>
    public Picture? Picture { get; set; }

    public override Box Bounds
    {
        get
        {
            if (Points.Count < 2) return default;
            Vector2 min = Points[0];
            Vector2 max = min;
            foreach (var point in Points) (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
            return Box.Between(min, max).Grow(Width * 2);
        }
    }

    protected internal override void Draw(Painter painter, Color tint)
    {
        ribbon.Points.Clear();
        ribbon.Points.AddRange(Points);
        ribbon.Draw(painter, Width, default, Colors, tint, Picture);
    }
}
