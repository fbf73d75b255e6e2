using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Several pictures side by side on one image, each in every colour of a list of ramps, so that one mesh can show all of them. Equal lists share one sheet.
/// </summary>
public sealed class PictureSheet
{
    /// <summary>The number of times that the page can be halved before its pictures run into each other.</summary>
    internal const int MostHalvings = 3;

    /// <summary>Pixels around each picture; the last halving leaves one of them.</summary>
    const int Gap = 1 << MostHalvings;

    static readonly List<PictureSheet> all = [];

    readonly EngineObject[] content;
    readonly Box[] cells;
    readonly Vector2[] sizes;

    PictureSheet(IReadOnlyList<Picture> pictures, IReadOnlyList<ColorRamp> ramps)
    {
        content = [.. pictures, .. ramps];
        int width = Gap;
        int height = 0;
        foreach (var picture in pictures)
        {
            width += picture.SharpImage.Width + Gap;
            height = Math.Max(height, picture.SharpImage.Height + 2 * Gap);
        }
        int rows = Math.Max(1, ramps.Count);
        int pageHeight = height * rows;
        cells = new Box[pictures.Count * rows];
        sizes = new Vector2[pictures.Count * rows];
        var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
        var strip = new SKBitmap(info, SKBitmapAllocFlags.ZeroPixels);
        int x = Gap;
        for (int i = 0; i < pictures.Count; i++)
        {
            var image = pictures[i].SharpImage;
            image.ReadPixels(info.WithSize(image.Width, image.Height), strip.GetAddress(x, Gap), info.RowBytes);
            for (int row = 0; row < rows; row++)
            {
                float bottom = row * height + Gap + image.Height;
                cells[row * pictures.Count + i] =
                    new Box((float)x / width, 1 - bottom / pageHeight, (float)image.Width / width, (float)image.Height / pageHeight);
                sizes[row * pictures.Count + i] = pictures[i].WorldSize;
            }
            x += image.Width + Gap;
        }
        Page = new Picture(new PictureInfo { Key = "", File = "", Size = new Vector2(width, pageHeight) }, () => Print(strip, ramps), isWanted: true);
    }

    /// <summary>Makes a sheet with all pictures in the first colour, then all in the second, and so on.</summary>
    public static PictureSheet Of(IReadOnlyList<Picture> pictures, IReadOnlyList<ColorRamp> ramps)
    {
        var found = all.Find(sheet => sheet.content.SequenceEqual(pictures.Concat<EngineObject>(ramps)));
        if (found != null) return found;
        var made = new PictureSheet(pictures, ramps);
        all.Add(made);
        return made;
    }

    public Picture Page { get; }

    public int Count => cells.Length;

    /// <summary>Place of a picture on the page, in the coordinates of a <see cref="Mesh"/>.</summary>
    public Box Cell(int index) => cells[index];

    /// <summary>Width of a picture divided by its height.</summary>
    public float Aspect(int index) => sizes[index].X / sizes[index].Y;

    /// <summary>Draws the strip once in each colour, one below the other. It can take some milliseconds, so it runs on another core.</summary>
    static SKImage Print(SKBitmap strip, IReadOnlyList<ColorRamp> ramps)
    {
        using var ownStrip = strip;
        if (ramps.Count == 0) return ToImage(strip);
        using var page = new SKBitmap(strip.Info.WithSize(strip.Width, strip.Height * ramps.Count));
        for (int row = 0; row < ramps.Count; row++)
        {
            var colored = page.GetPixelSpan().Slice(row * strip.ByteCount, strip.ByteCount);
            strip.GetPixelSpan().CopyTo(colored);
            Recolor(colored, ramps[row].Colors);
        }
        return ToImage(page);

        static SKImage ToImage(SKBitmap bitmap)
        {
            bitmap.SetImmutable(); // so the image shares the pixels, which outlive the bitmap
            return SKImage.FromBitmap(bitmap);
        }
    }

    /// <summary>Looks up each channel on the gradient. A colour filter does the same and takes twenty times as long.</summary>
    static void Recolor(Span<byte> pixels, Gradient colors)
    {
        Span<SKColor> table = stackalloc SKColor[256];
        for (int i = 0; i < table.Length; i++) table[i] = colors.Evaluate(i / 255f).ToSkia();
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            if (alpha == 0) continue;
            pixels[i] = Premultiply(table[pixels[i] * 255 / alpha].Blue);
            pixels[i + 1] = Premultiply(table[pixels[i + 1] * 255 / alpha].Green);
            pixels[i + 2] = Premultiply(table[pixels[i + 2] * 255 / alpha].Red);

            byte Premultiply(byte value) => (byte)((value * alpha + 127) / 255);
        }
    }

    [BeforeFirstScene]
    static void Reset()
    {
        foreach (var sheet in all) sheet.Page.End();
        all.Clear();
    }
}
