using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// An invisible shape that shows or hides parts of the renderers that ask for it (<see cref="Renderer.Masking"/>): of those below the same
/// <see cref="SortingGroup"/>, or of all when it stands in none.
/// </summary>
public sealed class SpriteMask : Component
{
    /// <summary>The opaque parts of this picture are the mask; null for a rectangle of <see cref="Size"/>, which costs far less.</summary>
    public Picture? Picture { get; set; }

    /// <summary>Size of the rectangle around the object, in its own units; not used with a picture.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    internal bool IsPlain => !Picture.Exists();

    internal Box Box => Picture.Exists() ? Picture.WorldBox : new Box(-Size / 2, Size);

    internal bool Touches(Box world) => IsOn && Box.Transform(Object.LocalToWorld).Overlaps(world);

    /// <summary>Draws the mask in its own coordinates.</summary>
    internal void Draw(Painter painter)
    {
        if (Picture.Exists()) painter.Draw(Picture, Box, Color.White);
        else painter.FillRect(Box, Color.White);
    }
}

public enum Masking { None, VisibleInside, VisibleOutside }
