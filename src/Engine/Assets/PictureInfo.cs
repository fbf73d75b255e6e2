using System.Numerics;

namespace Lumavale.Engine;

/// <summary>What the content build tells of a picture. Lengths are in pixels of the design (a 1080 × 1920 screen).</summary>
public sealed record PictureInfo
{
    /// <summary>So many pixels of the design make one unit of the world, where a cell of the board is one unit wide.</summary>
    public const float PixelsPerUnit = 120;

    /// <summary>Folder and name without ending, such as "pieces/piece-red".</summary>
    public required string Key { get; init; }

    /// <summary>The image, seen from the folder of the index.</summary>
    public required string File { get; init; }

    /// <summary>Of the whole picture, with its shadow.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>How far the picture reaches beyond its body, the part that a layout places; negative where empty edges were cut away.</summary>
    public Margins Overhang { get; init; }

    /// <summary>What keeps its size when the picture is stretched, from the edges of the whole picture; all 0: everything stretches.</summary>
    public Margins Border { get; init; }

    /// <summary>The point that lies on a sprite's position, as shares from the lower left.</summary>
    public Vector2 Pivot { get; init; } = new(.5f, .5f);
}
