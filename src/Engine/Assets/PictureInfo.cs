using System.Numerics;

namespace Lumavale.Engine;

/// <summary>What the content build notes about a picture. Lengths are in pixels of the design (a 1080 × 1920 screen).</summary>
public sealed record PictureInfo
{
    /// <summary>Pixels of the design in one unit of the world. A cell of the board is one unit wide.</summary>
    public const float PixelsPerUnit = 120;

    /// <summary>Folder and name without ending, such as "pieces/piece-red".</summary>
    public required string Key { get; init; }

    /// <summary>Path of the image, relative to the folder of the index.</summary>
    public required string File { get; init; }

    /// <summary>Size of the whole picture, with its shadow.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>How far the picture reaches beyond its body, the part that a layout places; negative where empty edges were cut away.</summary>
    public Margins Overhang { get; init; }

    /// <summary>Widths of the edges that keep their size when the picture is stretched; with all at 0, everything stretches.</summary>
    public Margins Border { get; init; }

    /// <summary>The point that is placed at a sprite's position: (0, 0) is the lower left corner, (1, 1) the upper right.</summary>
    public Vector2 Pivot { get; init; } = new(.5f, .5f);
}
