using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Lumavale.Engine;
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Lumavale.ContentBuild;

/// <summary>
/// Draws one SVG file. Its root element says how the picture is to be used; lengths are in the drawing's own coordinates:
/// <code>
/// data-body="x y width height"   what a layout sees; the rest is shadow that hangs over (default: everything)
/// data-border="l t r b"          what keeps its size when the body is stretched, from the body's edges; one number for all four
/// data-pivot="x y"               the point at a sprite's position, about which it turns (default: the body's middle)
/// data-scale="1"                 pixels of the image for one unit
/// data-world-unit="256"          units for one unit of the world
/// data-quality="90"              a smaller image with small losses, for large backgrounds (default: none is lost)
/// data-layers="id id"            groups that become pictures of their own, without empty edges; all fit at one position
/// </code>
/// A group named after the file with "-sample" shows how live text sits; it is left out.
/// </summary>
static class Drawing
{
    static readonly string[] known = ["body", "border", "pivot", "scale", "world-unit", "quality", "layers"];

    public static PictureInfo[] Make(string name, byte[] file, ITypefaceProvider[] fonts, string output)
    {
        var root = XDocument.Load(new MemoryStream(file)).Root!;
        if (root.Name.LocalName != "svg") throw new InvalidDataException("this is no SVG drawing");
        var said = root.Attributes().Where(a => a.Name.LocalName.StartsWith("data-")).ToDictionary(a => a.Name.LocalName[5..], a => a.Value);
        if (said.Keys.Except(known).FirstOrDefault() is { } odd) throw new InvalidDataException($"data-{odd} means nothing; there are {string.Join(", ", known)}");
        float[] Numbers(string key, params float[] otherwise) =>
            said.TryGetValue(key, out string? text) ? [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(t => float.Parse(t, CultureInfo.InvariantCulture))] : otherwise;

        if (root.Attribute("viewBox")?.Value is not { } box) throw new InvalidDataException("the drawing has no viewBox");
        if (box.Split(' ', ',').Select(t => float.Parse(t, CultureInfo.InvariantCulture)).ToArray() is not [var left, var top, var width, var height])
            throw new InvalidDataException("viewBox needs four numbers");
        if (Numbers("body", left, top, width, height) is not [var bodyLeft, var bodyTop, var bodyWidth, var bodyHeight]) throw new InvalidDataException("data-body needs four numbers");
        if (Numbers("pivot", bodyLeft + bodyWidth / 2, bodyTop + bodyHeight / 2) is not [var pivotX, var pivotY]) throw new InvalidDataException("data-pivot needs two numbers");
        var border = Numbers("border", 0) switch
        {
            [0] => default,
            [var all] => new Edges(all, all, all, all),
            [var l, var t, var r, var b] => new Edges(l, t, r, b),
            _ => throw new InvalidDataException("data-border needs one number or four"),
        };
        float scale = Numbers("scale", 1)[0];

        var margin = new Edges(bodyLeft - left, bodyTop - top, left + width - bodyLeft - bodyWidth, top + height - bodyTop - bodyHeight);
        var whole = new PictureInfo
        {
            Key = Path.ChangeExtension(name, null),
            File = Path.ChangeExtension(name, ".webp"),
            Size = new Vector2(width, height),
            Margin = margin,
            Border = border == default ? default : new Edges(margin.Left + border.Left, margin.Top + border.Top, margin.Right + border.Right, margin.Bottom + border.Bottom),
            Pivot = new Vector2(pivotX - left, pivotY - top),
            WorldUnit = Numbers("world-unit", 256)[0],
            Scale = scale,
        };
        var options = said.ContainsKey("quality")
            ? new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Numbers("quality")[0])
            : new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 50);

        string id = Path.GetFileNameWithoutExtension(name);
        root.Descendants().Where(e => (string?)e.Attribute("id") == $"{id}-sample").Remove();
        using (var image = Draw(root, whole, fonts)) Save(image, image.Info.Rect, options, output, whole.File);

        var pictures = new List<PictureInfo> { whole };
        string[] layers = said.GetValueOrDefault("layers", "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        foreach (string layer in layers)
        {
            var alone = new XElement(root);
            if (!alone.Elements().Any(e => (string?)e.Attribute("id") == layer)) throw new InvalidDataException($"there is no group {layer} at the top of the drawing");
            alone.Elements().Where(e => e.Name.LocalName == "g" && (string?)e.Attribute("id") != layer).Remove();
            using var image = Draw(alone, whole, fonts);
            var seen = Seen(image);
            var cut = new Vector2(seen.Left, seen.Top) / scale;
            var size = new Vector2(seen.Width, seen.Height) / scale;
            string key = whole.Key[..^id.Length] + layer;
            var picture = whole with
            {
                Key = key,
                File = key + ".webp",
                Size = size,
                Pivot = whole.Pivot - cut,
                Margin = new Edges(margin.Left - cut.X, margin.Top - cut.Y, margin.Right - (width - cut.X - size.X), margin.Bottom - (height - cut.Y - size.Y)),
                Border = default,
            };
            Save(image, seen, options, output, picture.File);
            pictures.Add(picture);
        }
        return [.. pictures];
    }

    static SKBitmap Draw(XElement root, PictureInfo picture, ITypefaceProvider[] fonts)
    {
        using var svg = new SKSvg();
        foreach (var font in fonts) svg.Settings.TypefaceProviders!.Insert(0, font);
        var drawing = svg.FromSvg(root.ToString(SaveOptions.DisableFormatting)) ?? throw new InvalidDataException("the drawing can't be read");
        var image = new SKBitmap((int)MathF.Ceiling(picture.Size.X * picture.Scale), (int)MathF.Ceiling(picture.Size.Y * picture.Scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(image);
        canvas.Clear();
        canvas.Scale(picture.Scale);
        canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
        canvas.DrawPicture(drawing);
        return image;
    }

    static void Save(SKBitmap image, SKRectI part, SKWebpEncoderOptions options, string output, string file)
    {
        using var pixels = image.PeekPixels();
        using var seen = pixels.ExtractSubset(part)!;
        using var data = seen.Encode(options) ?? throw new InvalidDataException("the image can't be written");
        PictureBuild.Save(output, file, data.AsSpan());
    }

    /// <summary>The smallest rectangle that holds every pixel that is not clear.</summary>
    static SKRectI Seen(SKBitmap image)
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(image.GetPixelSpan());
        int left = image.Width, top = image.Height, right = 0, bottom = 0;
        for (int y = 0; y < image.Height; y++)
        {
            var row = pixels.Slice(y * image.Width, image.Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        return right == 0 ? throw new InvalidDataException("a layer is empty") : new SKRectI(left, top, right, bottom);
    }
}
