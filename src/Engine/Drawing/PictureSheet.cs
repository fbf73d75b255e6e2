using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Several pictures side by side on one image, each in every colour of a list of ramps, so that a mesh can show them all in one go.
/// Equal lists share one sheet.
/// </summary>
public sealed class PictureSheet
{
    /// <summary>So often can the page be halved before its pictures run into each other.</summary>
    internal const int MostHalvings = 3;

    const int Gap = 1 << MostHalvings;

    static readonly List<PictureSheet> all = [];

    readonly EngineObject[] content;
    readonly Box[] cells;
    readonly Vector2[] sizes;

    PictureSheet(IReadOnlyList<Picture> pictures, IReadOnlyList<ColorRamp> ramps)
    {
        content = [.. pictures, .. ramps];
        int width = Gap, height = 0;
        foreach (var picture in pictures)
        {
            width += picture.SharpImage.Width + Gap;
            height = Math.Max(height, picture.SharpImage.Height + 2 * Gap);
        }
        int rows = Math.Max(1, ramps.Count);
        (cells, sizes) = (new Box[pictures.Count * rows], new Vector2[pictures.Count * rows]);
        var info = new SKImageInfo(width, height * rows, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var page = new SKBitmap(info, SKBitmapAllocFlags.ZeroPixels);
        for (int row = 0; row < rows; row++)
        {
            int x = Gap;
            for (int i = 0; i < pictures.Count; i++)
            {
                var image = pictures[i].SharpImage;
                var place = SKRect.Create(x, row * height + Gap, image.Width, image.Height);
                image.ReadPixels(info.WithSize(image.Width, image.Height), page.GetAddress(x, row * height + Gap), info.RowBytes);
                cells[row * pictures.Count + i] = new Box(place.Left / info.Width, 1 - place.Bottom / info.Height, place.Width / info.Width, place.Height / info.Height);
                sizes[row * pictures.Count + i] = pictures[i].WorldSize;
                x += image.Width + Gap;
            }
            if (ramps.Count > 0) Recolor(page.GetPixelSpan().Slice(row * height * info.RowBytes, height * info.RowBytes), ramps[row].Colors);
        }
        page.SetImmutable();
        Page = new Picture(SKImage.FromBitmap(page));
    }

    /// <summary>The first picture in all colours comes after the last one in the colour before.</summary>
    public static PictureSheet Of(IReadOnlyList<Picture> pictures, IReadOnlyList<ColorRamp> ramps)
    {
        var found = all.Find(sheet => sheet.content.SequenceEqual(pictures.Concat<EngineObject>(ramps)));
        if (found == null) all.Add(found = new PictureSheet(pictures, ramps));
        return found;
    }

    public Picture Page { get; }

    public int Count => cells.Length;

    /// <summary>Place of a picture on the page, as a mesh wants it.</summary>
    public Box Cell(int index) => cells[index];

    /// <summary>Width of a picture by its height.</summary>
    public float Aspect(int index) => sizes[index].X / sizes[index].Y;

    /// <summary>Each channel is a place on the gradient. A colour filter does the same and takes twenty times as long: a burst would hold up its first frame.</summary>
    static void Recolor(Span<byte> pixels, Gradient colors)
    {
        Span<SKColor> table = stackalloc SKColor[256];
        for (int i = 0; i < table.Length; i++) table[i] = colors.Evaluate(i / 255f).ToSkia();
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            if (alpha == 0) continue;
            pixels[i] = Through(table[pixels[i] * 255 / alpha].Blue);
            pixels[i + 1] = Through(table[pixels[i + 1] * 255 / alpha].Green);
            pixels[i + 2] = Through(table[pixels[i + 2] * 255 / alpha].Red);

            byte Through(byte value) => (byte)((value * alpha + 127) / 255);
        }
    }

    [BeforeFirstScene]
    static void Reset()
    {
        foreach (var sheet in all) sheet.Page.End();
        all.Clear();
    }
}
