using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Lumavale.Engine;
using SkiaSharp;
using Svg.Skia;
using Svg.Skia.TypefaceProviders;

namespace Lumavale.ContentBuild;

/// <summary>
/// Draws one SVG file. Attributes of its root element say how the picture is used. Lengths are in the drawing's own coordinates:
/// <code>
/// data-cell="256"                length of a cell of the board (default: one unit is a pixel of the 1080 x 1920 design)
/// data-body="x y width height"   the part that a layout places; the rest, such as a shadow, hangs over (default: everything)
/// data-border="l t r b"          widths of the edges that keep their size when the body is stretched; one number sets all four
/// data-pivot="x y"               the point that lies at a sprite's position, and about which it rotates (default: the body's middle)
/// data-scale="1"                 pixels of the image for one unit
/// data-quality="90"              quality in per cent, for a smaller file; for large backgrounds (default: nothing is lost)
/// data-trim="true"               cuts empty edges away, but keeps the picture's position; for layers of a figure
/// data-layers="id id"            groups that also become separate pictures without empty edges; at one position, they fit together
/// data-parts="id id"             like data-layers, but there is no picture of the whole drawing
/// </code>
/// When elements anywhere in a drawing have data-once="true", a second picture without them is made, called NAME-sides. See <see cref="UIImage.Sides"/>.
/// A group whose id is the file's name with "-sample" is left out. It shows authors where the game will write text.
/// <c>&lt;use href="garden.svg#garden-tree"/&gt;</c> shows a part of another drawing, in the same folder or in one below it.
/// </summary>
static class Drawing
{
    /// <summary>Number of pixels from which an image is worth halving, and the largest change of a colour's channel that nobody sees.</summary>
    const int Large = 500_000, Unseen = 12;

    static readonly string[] settingNames = ["cell", "body", "border", "pivot", "scale", "quality", "trim", "layers", "parts"];

    public static PictureInfo[] Make(string name, DrawingFile file, ITypefaceProvider[] fonts, string output)
    {
        var root = file.Read();
        ContentException Slip(string field, string problem) => file.Slip((XObject?)root.Attribute(field) ?? root, $"{field}: {problem}");
        var settings = root.Attributes().Where(a => a.Name.LocalName.StartsWith("data-")).ToDictionary(a => a.Name.LocalName[5..], a => a.Value);
        if (settings.Keys.Except(settingNames).FirstOrDefault() is { } odd)
            throw Slip($"data-{odd}", $"It means nothing; there are {string.Join(", ", settingNames)}");
        float[] Numbers(string field, params float[] otherwise)
        {
            if (root.Attribute(field)?.Value is not { } text) return otherwise;
            return [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(word =>
                float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw Slip(field, $"\"{word}\" is no number"))];
        }

        if (Numbers("viewBox") is not [var left, var top, var width, var height]) throw Slip("viewBox", "It needs four numbers");
        if (Numbers("data-body", left, top, width, height) is not [var bodyLeft, var bodyTop, var bodyWidth, var bodyHeight])
            throw Slip("data-body", "It needs four numbers");
        if (Numbers("data-pivot", bodyLeft + bodyWidth / 2, bodyTop + bodyHeight / 2) is not [var pivotX, var pivotY])
            throw Slip("data-pivot", "It needs two numbers");
        var border = Numbers("data-border", 0) switch
        {
            [0] => default,
            [var all] => new Margins(all, all, all, all),
            [var l, var t, var r, var b] => new Margins(l, t, r, b),
            _ => throw Slip("data-border", "It needs one number or four"),
        };
        float scale = Numbers("data-scale", 1)[0];
        float design = settings.ContainsKey("cell") ? PictureInfo.PixelsPerUnit / Numbers("data-cell")[0] : 1; // pixels of the design for one unit

        // Describes the picture that shows a part of the drawing, by the upper left corner and the size of that part.
        PictureInfo Describe(string key, float x, float y, float partWidth, float partHeight)
        {
            var hangs = new Margins(bodyLeft - x, bodyTop - y, x + partWidth - bodyLeft - bodyWidth, y + partHeight - bodyTop - bodyHeight);
            var edges = new Margins(hangs.Left + border.Left, hangs.Top + border.Top, hangs.Right + border.Right, hangs.Bottom + border.Bottom);
            Margins Design(Margins m) => new(m.Left * design, m.Top * design, m.Right * design, m.Bottom * design);
            return new PictureInfo
            {
                Key = key,
                File = key + ".webp",
                Size = new Vector2(partWidth, partHeight) * design,
                Overhang = Design(hangs),
                Border = border == default ? default : Design(edges),
                Pivot = new Vector2((pivotX - x) / partWidth, 1 - (pivotY - y) / partHeight),
            };
        }
        var options = settings.ContainsKey("quality")
            ? new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Numbers("data-quality")[0])
            : new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 50); // here the number is the effort, not a quality

        string id = Path.GetFileNameWithoutExtension(name);
        root.Descendants().Where(e => (string?)e.Attribute("id") == $"{id}-sample").Remove();
        GiveEachItsOwnFilter(root);
        var size = new SKSizeI((int)MathF.Ceiling(width * scale), (int)MathF.Ceiling(height * scale));
        var whole = Describe(Path.ChangeExtension(name, null), left, top, width, height);

        // The first picture shows the whole drawing, and each of the others a layer.
        string[] layers = (settings.GetValueOrDefault("layers") ?? settings.GetValueOrDefault("parts", "")).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (layers.FirstOrDefault(layer => !root.Elements().Any(e => (string?)e.Attribute("id") == layer)) is { } missing)
            throw Slip(settings.ContainsKey("layers") ? "data-layers" : "data-parts", $"There is no group \"{missing}\" at the top of the drawing");
        var pictures = new PictureInfo[1 + layers.Length];
        int first = settings.ContainsKey("parts") ? 1 : 0;
        Parallel.For(first, pictures.Length, i =>
        {
            var alone = i == 0 ? root : new XElement(root);
            if (i > 0) alone.Elements().Where(e => e.Name.LocalName == "g" && (string?)e.Attribute("id") != layers[i - 1]).Remove();
            using var image = Draw(alone, size, scale, fonts);
            bool isCut = i > 0 || settings.GetValueOrDefault("trim") == "true";
            var seen = isCut ? Seen(image) : image.Info.Rect;
            string key = i == 0 ? whole.Key : whole.Key[..^id.Length] + layers[i - 1];
            pictures[i] = !isCut ? whole
                : Describe(key, left + seen.Left / scale, top + seen.Top / scale, seen.Width / scale, seen.Height / scale) with { Border = default };
            Save(image, seen, options, output, pictures[i].File);
        });
        var once = root.Descendants().Where(e => e.Attribute("data-once") != null).ToList();
        if (once.Count == 0) return pictures[first..];
        once.Remove();
        var sides = whole with { Key = whole.Key + "-sides", File = whole.Key + "-sides.webp" };
        using var scenery = Draw(root, size, scale, fonts);
        Save(scenery, scenery.Info.Rect, options, output, sides.File);
        return [.. pictures[first..], sides];
    }

    /// <summary>
    /// Gives every element its own copy of its filter. The SVG library caches a filter's result by its area, and would show it again for another shape of that
    /// size.
    /// </summary>
    static void GiveEachItsOwnFilter(XElement root)
    {
        var filters = root.Descendants().Where(e => e.Name.LocalName == "filter").ToLookup(e => $"url(#{(string?)e.Attribute("id")})");
        int copies = 0;
        foreach (var use in root.Descendants().Attributes("filter").ToList())
        {
            if (filters[use.Value].FirstOrDefault() is not { } filter) continue;
            var copy = new XElement(filter);
            copy.SetAttributeValue("id", $"own-filter-{++copies}");
            filter.AddAfterSelf(copy);
            use.Value = $"url(#own-filter-{copies})";
        }
    }

    static SKBitmap Draw(XElement root, SKSizeI size, float scale, ITypefaceProvider[] fonts)
    {
        using var svg = new SKSvg();
        foreach (var font in fonts) svg.Settings.TypefaceProviders!.Insert(0, font);
        var drawing = svg.FromSvg(root.ToString(SaveOptions.DisableFormatting)) ?? throw new InvalidDataException("the drawing can't be read");
        var image = new SKBitmap(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(image);
        canvas.Clear();
        canvas.Scale(scale);
        canvas.Translate(-drawing.CullRect.Left, -drawing.CullRect.Top);
        canvas.DrawPicture(drawing);
        return image;
    }

    static void Save(SKBitmap image, SKRectI part, SKWebpEncoderOptions options, string output, string file)
    {
        using var pixels = image.PeekPixels();
        using var seen = pixels.ExtractSubset(part)!;
        using var smaller = part.Width * part.Height > Large ? HalveIfSoft(seen) : null;
        using var data = (smaller?.PeekPixels() ?? seen).Encode(options) ?? throw new InvalidDataException("the image can't be written");
        PictureBuild.Save(output, file, data.AsSpan());
    }

    /// <summary>Halves the size of an image that still looks the same, such as a sky or a blurred garden. Null for a picture with sharp edges.</summary>
    static SKBitmap? HalveIfSoft(SKPixmap whole)
    {
        var smooth = new SKSamplingOptions(SKFilterMode.Linear);
        var half = new SKBitmap(whole.Info.WithSize((whole.Width + 1) / 2, (whole.Height + 1) / 2));
        using var again = new SKBitmap(whole.Info);
        whole.ScalePixels(half.PeekPixels(), smooth);
        half.ScalePixels(again, smooth);
        int mayDiffer = whole.Width * whole.Height / 1000;
        int row = again.RowBytes;
        for (int y = 0; y < whole.Height && mayDiffer >= 0; y++)
        {
            ReadOnlySpan<byte> before = whole.GetPixelSpan().Slice(y * whole.RowBytes, row), after = again.GetPixelSpan().Slice(y * row, row);
            for (int i = 0; i < row; i++)
                if (Math.Abs(before[i] - after[i]) > Unseen) mayDiffer--;
        }
        if (mayDiffer >= 0) return half;
        half.Dispose();
        return null;
    }

    /// <summary>The smallest rectangle with all pixels that aren't transparent.</summary>
    static SKRectI Seen(SKBitmap image)
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(image.GetPixelSpan());
        int left = image.Width;
        int top = image.Height;
        int right = 0;
        int bottom = 0;
        for (int y = 0; y < image.Height; y++)
        {
            var row = pixels.Slice(y * image.Width, image.Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            left = Math.Min(left, first);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        return right == 0 ? throw new InvalidDataException("a layer is empty") : new SKRectI(left, top, right, bottom);
    }
}
