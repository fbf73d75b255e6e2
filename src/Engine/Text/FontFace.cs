using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Lumavale.Engine;

/// <summary>One font file, ready to shape and to draw. All its measures are in ems: shares of the font size.</summary>
sealed class FontFace
{
    static readonly Dictionary<(string File, int Index), FontFace?> faces = [];
    readonly float[] digitWidths;

    FontFace(SKTypeface typeface)
    {
        Typeface = typeface;
        Weight = typeface.FontWeight;
        using var stream = typeface.OpenStream(out int index);
        using var blob = stream.ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        Shaper = new HarfBuzzSharp.Font(face);
        Shaper.SetScale(Unit, Unit);
        Shaper.SetFunctionsOpenType();
        using var font = MakeFont(1);
        var metrics = font.Metrics;
        LineHeight = metrics.Descent - metrics.Ascent;
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight : .7f;
        digitWidths = [.. "0123456789".Select(digit => font.MeasureText(digit.ToString()))];
        DigitWidth = digitWidths.Max();
    }

    /// <summary>The length of an em in the units of <see cref="Shaper"/>.</summary>
    public const int Unit = 4096;

    public SKTypeface Typeface { get; }
    public HarfBuzzSharp.Font Shaper { get; }
    public int Weight { get; }
    public float LineHeight { get; }
    public float CapHeight { get; }

    /// <summary>The widest digit's width.</summary>
    public float DigitWidth { get; }

    public float WidthOfDigit(char digit) => digitWidths[digit - '0'];

    public ushort GlyphOf(char character) => Shaper.TryGetGlyph(character, out uint glyph) ? (ushort)glyph : (ushort)0;

    public float WidthOf(char character) => (float)Shaper.GetHorizontalGlyphAdvance(GlyphOf(character)) / Unit;

    public bool Has(int codePoint) => Shaper.TryGetGlyph(codePoint, out _);

    public SKFont MakeFont(float size) =>
        new(Typeface, size) { Subpixel = true, LinearMetrics = true, BaselineSnap = false, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };

    /// <summary>Opens a font file, once; it then stays open. Null when it can't be read as a font.</summary>
    public static FontFace? Open(string file, int index = 0)
    {
        if (faces.TryGetValue((file, index), out var known)) return known;
        var typeface = SKTypeface.FromFile(file, index);
        var face = typeface == null ? null : new FontFace(typeface);
        faces[(file, index)] = face;
        return face;
    }
}
