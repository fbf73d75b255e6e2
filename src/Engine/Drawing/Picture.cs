using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// An image, or a part of one on a shared page. <see cref="Size"/> is in the units of the design (pixels of a 1080 x 1920 screen), however many pixels it has.
/// </summary>
public sealed class Picture : Asset
{
    /// <summary>So many pixels of the design make one unit of the world, where sprites live.</summary>
    public const float PixelsPerUnit = 120;

    SKImage? image;
    SKShader? unitShader;

    internal Picture(SKImage image, SKRectI part, Vector2 size, Vector2 pivot, Margins border) =>
        (this.image, Part, Size, Pivot, Border) = (image, part, size, pivot, border);

    /// <summary>The picture in an image file (PNG, JPEG, WebP), one of its pixels for each of the design; for images that come while the game runs.</summary>
    public static Picture Read(ReadOnlySpan<byte> file)
    {
        using var encoded = SKImage.FromEncodedData(file) ?? throw new FormatException("This is no image");
        var image = encoded.ToRasterImage(ensurePixelData: true);
        return new Picture(image, image.Info.Rect, new Vector2(image.Width, image.Height), new Vector2(.5f), default);
    }

    public Vector2 Size { get; }

    /// <summary>As large as a sprite shows it.</summary>
    public Vector2 WorldSize => Size / PixelsPerUnit;

    /// <summary>What it covers when its pivot lies at zero, in units of the world.</summary>
    internal Box WorldBox => new(-Pivot * WorldSize, WorldSize);

    /// <summary>The point that lies on the object's position, as shares from the lower left.</summary>
    public Vector2 Pivot { get; }

    /// <summary>Edges that keep their size when the picture is stretched; in design units, all 0 for a picture that stretches as a whole.</summary>
    public Margins Border { get; }

    /// <summary>
    /// How far the picture reaches beyond its body: shadows and ribbons hang over the edge of what a layout places.
    /// Negative where empty edges were cut away.
    /// </summary>
    public Margins Overhang { get; internal init; }

    /// <summary>The picture's size as a layout sees it.</summary>
    public Vector2 BodySize => Size - new Vector2(Overhang.Left + Overhang.Right, Overhang.Top + Overhang.Bottom);

    /// <summary>Where to draw the whole picture, so that its body covers this box.</summary>
    /// <param name="keepsBorders">What hangs over beside a border keeps its size like the border; else it grows with the body.</param>
    public Box Around(Box body, bool keepsBorders, Flip flip = Flip.None)
    {
        var grown = keepsBorders && Border != default ? Vector2.One : body.Size / BodySize;
        var before = new Vector2(flip.HasFlag(Flip.X) ? Overhang.Right : Overhang.Left, flip.HasFlag(Flip.Y) ? Overhang.Top : Overhang.Bottom);
        return new Box(body.Min - before * grown, body.Size + (Size - BodySize) * grown);
    }

    /// <summary>The picture owns it.</summary>
    internal SKImage Image
    {
        get => image!;
        set
        {
            unitShader?.Dispose();
            image?.Dispose();
            (image, unitShader) = (value, null);
        }
    }

    internal SKRectI Part { get; }

    /// <summary>The picture spread over the unit square, as triangles want it; y down.</summary>
    internal SKShader UnitShader => unitShader ??= Image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear),
        SKMatrix.CreateScaleTranslation(1f / Part.Width, 1f / Part.Height, -(float)Part.Left / Part.Width, -(float)Part.Top / Part.Height));

    protected internal override void OnReleased() => Image = null!;
}
