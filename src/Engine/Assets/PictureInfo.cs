using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// What is known of a picture before it is loaded. Lengths are in units of the drawing, measured from its upper left, y down:
/// in the interface one unit is one pixel of a 1080 × 1920 screen; in the world <see cref="WorldUnit"/> of them are one unit.
/// </summary>
public sealed record PictureInfo
{
    /// <summary>Folder and name without ending, such as "pieces/piece-red".</summary>
    public required string Key { get; init; }

    /// <summary>The image, seen from the content folder.</summary>
    public required string File { get; init; }

    /// <summary>Of the whole picture, with its shadow.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>
    /// How far the picture reaches beyond its body. A layout places the body; shadows and ribbons hang over its edge.
    /// Negative where empty parts of the drawing were cut away.
    /// </summary>
    public Edges Margin { get; init; }

    /// <summary>What keeps its size when the picture is stretched, from the edges of the whole picture. All 0: everything stretches.</summary>
    public Edges Border { get; init; }

    /// <summary>The point that lies at the position of a sprite, and about which it turns.</summary>
    public required Vector2 Pivot { get; init; }

    public float WorldUnit { get; init; } = 256;

    /// <summary>Pixels of the image for one unit of the drawing.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The part that a layout sees.</summary>
    public Vector2 BodySize => new(Size.X - Margin.Left - Margin.Right, Size.Y - Margin.Top - Margin.Bottom);

    public Vector2 WorldSize => Size / WorldUnit;
}
