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
        var info = new SKImageInfo(width, height * rows, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        for (int row = 0; row < rows; row++)
        {
            using var filter = ramps.Count == 0 ? null : MakeFilter(ramps[row].Colors);
            using var paint = new SKPaint { ColorFilter = filter };
            int x = Gap;
            for (int i = 0; i < pictures.Count; i++)
            {
                var image = pictures[i].SharpImage;
                var place = SKRect.Create(x, row * height + Gap, image.Width, image.Height);
                surface.Canvas.DrawImage(image, place, SKSamplingOptions.Default, paint);
                cells[row * pictures.Count + i] = new Box(place.Left / info.Width, 1 - place.Bottom / info.Height, place.Width / info.Width, place.Height / info.Height);
                sizes[row * pictures.Count + i] = pictures[i].WorldSize;
                x += image.Width + Gap;
            }
        }
        Page = new Picture(surface.Snapshot().ToRasterImage());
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

    static SKColorFilter MakeFilter(Gradient colors)
    {
        var (alpha, red, green, blue) = (new byte[256], new byte[256], new byte[256], new byte[256]);
        for (int i = 0; i < 256; i++)
        {
            var color = colors.Evaluate(i / 255f).ToSkia();
            (alpha[i], red[i], green[i], blue[i]) = ((byte)i, color.Red, color.Green, color.Blue);
        }
        return SKColorFilter.CreateTable(alpha, red, green, blue);
    }

    [BeforeFirstScene]
    static void Reset()
    {
        foreach (var sheet in all) sheet.Page.End();
        all.Clear();
    }
}
