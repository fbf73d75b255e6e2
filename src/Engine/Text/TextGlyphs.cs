/*
 * Turns the placed glyphs of a layout into Skia text blobs and draws them in two ways: as one
 * laid-out text, or character by character through vertices that can move, distort and colour each
 * one. Both ways first bring the blobs up to the layout's version, then call Begin to set up the
 * shared paints, and then draw shadow, outline, letters and pictures in this order. The layout's y
 * axis points up and the canvas's down, so heights change sign wherever one meets the other.
 */
using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws a <see cref="TextLayout"/> for a <see cref="TextLabel"/>. The glyphs are made when they are first drawn, and kept until the layout changes.
/// </summary>
sealed class TextGlyphs(TextLayout layout) : IDisposable
{
    /// <summary>
    /// The paints and arrays below are shared by all instances, so two drawings must not run at
    /// once, and each has to set the colours it needs and take its shader off again.
    /// </summary>
    static readonly SKPaint layer = new();
    static readonly SKPaint fill = new() { IsAntialias = true };
    static readonly SKPaint stroke = new() { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    static readonly SKPoint[] corners = new SKPoint[4];
    static readonly SKColor[] cornerColors = new SKColor[4];
    static readonly ushort[] quad = [0, 1, 2, 0, 2, 3];
    /// <summary>
    /// Turns a point of the canvas into one of the layout and back.
    /// </summary>
    static readonly Matrix3x2 mirror = Matrix3x2.CreateScale(1, -1);

    /// <summary>
    /// Neighbouring glyphs of one colour, in the layout's order. A null colour stands for the
    /// text's own, which may be a gradient.
    /// </summary>
    readonly List<(Color? Color, SKTextBlob Glyphs)> parts = [];
    /// <summary>
    /// One blob for each glyph, under the same index as in the layout's glyphs; empty until
    /// characters are drawn by their vertices.
    /// </summary>
    readonly List<SKTextBlob> singles = [];
    /// <summary>
    /// All glyphs in one blob for outline and shadow, which have a single colour; null when the
    /// layout has no glyphs.
    /// </summary>
    SKTextBlob? whole;
    SKShader? gradient;
    (Fill Color, int Version) gradientOf;
    int version;

    /// <summary>Draws the text as laid out.</summary>
    public void Draw(Painter painter, TextStyle style, Fill color, Color tint)
    {
        Refresh();
        var canvas = painter.Canvas;
        float opacity = tint.A * color.Start.A;
        if (opacity <= 0) return;
        Begin(painter, style, layout.Bounds, HashCode.Combine(color, tint));
        // A transparent text is drawn on a layer of its own, or its outline would show through the letters.
        bool isLayered = opacity < 1 && (style.Outline != null || style.Shadow != null);
        if (isLayered)
        {
            // The material's blend mode moves to the layer. Inside it the parts simply cover each
            // other, and only the finished picture is blended with what lies below.
            layer.BlendMode = fill.BlendMode;
            layer.ColorF = new SKColorF(1, 1, 1, opacity);
            fill.BlendMode = stroke.BlendMode = SKBlendMode.SrcOver;
            canvas.SaveLayer(layout.Bounds.Grow(layout.Size).ToSkia(), layer);
            // The layer now holds the opacity, so colour and tint become opaque or it would count
            // twice: a tint of .5 and a colour of .5 give a layer of .25.
            color = new Fill(color.Start.WithAlpha(1), color.End.WithAlpha(1));
            tint = tint.WithAlpha(1);
        }
        if (whole != null)
        {
            if (style.Shadow is { } shadow)
            {
                var offset = style.ShadowOffset * layout.Size;
                fill.ColorF = stroke.ColorF = (shadow * tint).ToSkiaF();
                // The outline casts a shadow too, so that the shadow is as wide as the outlined
                // letters.
                if (style.Outline != null) DrawWhole(canvas, offset, stroke);
                DrawWhole(canvas, offset, fill);
            }
            if (style.Outline is { } outline)
            {
                stroke.ColorF = (outline * tint).ToSkiaF();
                DrawWhole(canvas, default, stroke);
            }
        }
        foreach (var (own, glyphs) in parts)
        {
            fill.ColorF = ((own ?? color.Start) * tint).ToSkiaF();
            // Only glyphs without a colour of their own take the gradient.
            if (own == null && color.Start != color.End) fill.Shader = Gradient(color * tint);
            canvas.DrawText(glyphs, 0, 0, fill);
            fill.Shader = null;
        }
        foreach (int picture in layout.Pictures) DrawPicture(painter, picture, layout.Characters[picture].Cell, tint);
        if (isLayered) canvas.Restore();
    }

    void Begin(Painter painter, TextStyle style, Box bounds, int look)
    {
        // Whatever changes the look has to be part of this hash, which goes to the painter
        // together with the area.
        look = HashCode.Combine(look, layout, layout.Version, style.Outline, style.OutlineWidth, style.Shadow, style.ShadowOffset);
        // One font size of room on each side, for outlines and shadows that reach beyond the
        // bounds.
        painter.Mark(bounds.Grow(layout.Size), look);
        fill.BlendMode = stroke.BlendMode = Painter.BlendModeOf(painter.Material);
        stroke.StrokeWidth = style.OutlineWidth * layout.Size;
    }

    void DrawPicture(Painter painter, int character, Box cell, Color tint)
    {
        var picture = layout.SpanAt(character).Picture!;
        // The picture fills the cell's width, keeps its proportions and is centred in height: 60
        // by 40 in a cell 30 wide becomes 30 by 20.
        float height = cell.Width * picture.Size.Y / picture.Size.X;
        painter.Draw(picture, new Box(cell.Left, cell.Center.Y - height / 2, cell.Width, height), tint);
    }

    void DrawWhole(SKCanvas canvas, Vector2 offset, SKPaint paint) => canvas.DrawText(whole!, offset.X, -offset.Y, paint);

    /// <summary>Draws each character as its four vertices say.</summary>
    public void Draw(Painter painter, TextStyle style, ReadOnlySpan<TextVertex> vertices, Color tint)
    {
        // The vertices come in fours, one set for each character of the layout, as bottom left,
        // top left, top right and bottom right. A shorter span makes Slice throw.
        RefreshSingles();
        var least = layout.Bounds.Min;
        var most = layout.Bounds.Max;
        int look = tint.GetHashCode();
        foreach (var vertex in vertices)
        {
            least = Vector2.Min(least, vertex.Position);
            most = Vector2.Max(most, vertex.Position);
            look = HashCode.Combine(look, vertex.Position, vertex.Color);
        }
        Begin(painter, style, Box.Between(least, most), look);
        if (style.Shadow is { } shadow)
            DrawSingles(painter, vertices, shadow * tint, style.ShadowOffset * layout.Size, withOutline: style.Outline != null, withFill: true);
        // Each pass goes through all characters before the next begins, so no outline covers a
        // neighbour's letter.
        if (style.Outline is { } outline) DrawSingles(painter, vertices, outline * tint, offset: default, withOutline: true, withFill: false);
        DrawSingles(painter, vertices, color: null, offset: default, withOutline: false, withFill: true, tint);
        foreach (int picture in layout.Pictures)
        {
            // Two opposite corners make an upright box, so a picture moves and grows with its
            // vertices but does not turn. Its opacity is that of the bottom left corner.
            var corner = vertices.Slice(picture * 4, 4);
            DrawPicture(painter, picture, Box.Between(corner[0].Position, corner[2].Position), tint.WithAlpha(tint.A * corner[0].Color.A));
        }
    }

    /// <param name="color">One colour for all characters, with the opacity of each; null for the characters' own colours.</param>
    void DrawSingles(Painter painter, ReadOnlySpan<TextVertex> vertices, Color? color, Vector2 offset, bool withOutline, bool withFill, Color tint = default)
    {
        var canvas = painter.Canvas;
        var glyphs = layout.Glyphs;
        for (int i = 0; i < glyphs.Length; i++)
        {
            var glyph = glyphs[i];
            var corner = vertices.Slice(glyph.Character * 4, 4);
            float alpha = corner[0].Color.A;
            bool isLeftClear = alpha <= 0 && corner[1].Color.A <= 0;
            bool isRightClear = corner[2].Color.A <= 0 && corner[3].Color.A <= 0;
            // This has to stay before Place, which saves the canvas; the Restore at the end of the
            // loop matches that one Save.
            if (isLeftClear && isRightClear) continue;
            Place(canvas, glyph.Character, corner, offset);
            if (color is { } one)
            {
                fill.ColorF = stroke.ColorF = (one with { A = one.A * alpha }).ToSkiaF();
                if (withOutline) canvas.DrawText(singles[i], 0, 0, stroke);
                if (withFill) canvas.DrawText(singles[i], 0, 0, fill);
            }
            else
            {
                Color above = corner[1].Color;
                Color below = corner[0].Color;
                // The paint can show one opacity and a change from top to bottom. White above and
                // red below with equal alpha goes the quick way; a difference between left and
                // right, or in alpha, needs colours at all four corners.
                if (corner[2].Color != above || corner[3].Color != below || above.A != below.A)
                    DrawColored(canvas, glyph, layout.Characters[glyph.Character].Cell, corner, tint);
                else
                {
                    fill.ColorF = (above * tint).ToSkiaF();
                    // The gradient is opaque because the paint's own alpha already fades what its
                    // shader draws.
                    if (above != below) fill.Shader = Gradient(new Fill(above.WithAlpha(1), below.WithAlpha(1)) * tint.WithAlpha(1));
                    canvas.DrawText(singles[i], 0, 0, fill);
                    fill.Shader = null;
                }
            }
            canvas.Restore();
        }
    }

    /// <summary>Distorts the canvas so that the character's cell fits its changed corners. The caller restores the canvas.</summary>
    void Place(SKCanvas canvas, int character, ReadOnlySpan<TextVertex> corner, Vector2 offset)
    {
        canvas.Save();
        // The leftmost matrix works first: from canvas to layout, on to the changed corners, then
        // the offset, and back to the canvas.
        var toQuad = mirror * ToQuad(layout.Characters[character].Cell, corner) * Matrix3x2.CreateTranslation(offset) * mirror;
        canvas.Concat(toQuad.ToSkia());
    }

    /// <summary>Draws a letter whose corners differ in colour: the colours fill its shape.</summary>
    static void DrawColored(SKCanvas canvas, in PlacedGlyph glyph, Box cell, ReadOnlySpan<TextVertex> corner, Color tint)
    {
        using var font = glyph.Face.MakeFont(glyph.Size);
        using var shape = font.GetGlyphPath(glyph.Id);
        if (shape == null) return;
        shape.Transform(SKMatrix.CreateTranslation(glyph.Position.X, -glyph.Position.Y));
        // The caller's Restore also removes this clip.
        canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
        // The cell's unchanged corners are right here, since Place has already distorted the
        // canvas.
        corners[0] = new SKPoint(cell.Left, -cell.Bottom);
        corners[1] = new SKPoint(cell.Left, -cell.Top);
        corners[2] = new SKPoint(cell.Right, -cell.Top);
        corners[3] = new SKPoint(cell.Right, -cell.Bottom);
        for (int i = 0; i < 4; i++) cornerColors[i] = (corner[i].Color * tint).ToSkia();
        // White leaves the corners' colours as they are when Modulate multiplies them.
        fill.ColorF = new SKColorF(1, 1, 1);
        canvas.DrawVertices(SKVertexMode.Triangles, corners, null, cornerColors, SKBlendMode.Modulate, quad, fill);
    }

    /// <summary>Maps a cell to its changed corners; exact as long as they form a parallelogram.</summary>
    static Matrix3x2 ToQuad(Box cell, ReadOnlySpan<TextVertex> corner)
    {
        // A cell without area would lead to a division by zero.
        if (cell.Width <= 0 || cell.Height <= 0) return Matrix3x2.Identity;
        // The images of one step to the right and one step up. For a cell from (10, 0) to (20, 20)
        // whose corners reach (30, 40), x is (2, 0), y is (0, 2) and the shift is (-10, 0), so
        // (20, 0) lands on (30, 0). The top right corner is not read.
        var x = (corner[3].Position - corner[0].Position) / cell.Width;
        var y = (corner[1].Position - corner[0].Position) / cell.Height;
        var at = corner[0].Position - x * cell.Left - y * cell.Bottom;
        return new Matrix3x2(x.X, x.Y, y.X, y.Y, at.X, at.Y);
    }

    // ---- Glyphs in the form that the canvas keeps ----

    void Refresh()
    {
        if (version == layout.Version) return;
        // Dispose sets the version to 0, so the new one is stored after it.
        Dispose();
        version = layout.Version;
        var glyphs = layout.Glyphs;
        using var builder = new SKTextBlobBuilder();
        whole = Build(builder, glyphs);
        // Cuts the glyphs where the colour changes: none, none, red, none gives three parts.
        for (int start = 0, end; start < glyphs.Length; start = end)
        {
            var color = layout.SpanAt(glyphs[start].Character).Color;
            end = start + 1;
            while (end < glyphs.Length && layout.SpanAt(glyphs[end].Character).Color == color) end++;
            if (Build(builder, glyphs[start..end]) is { } part) parts.Add((color, part));
        }
    }

    /// <summary>Frees the glyphs; the next drawing makes them anew.</summary>
    public void Dispose()
    {
        whole?.Dispose();
        gradient?.Dispose();
        foreach (var (_, part) in parts) part.Dispose();
        foreach (var single in singles) single.Dispose();
        // Emptied as well as freed, so that Refresh can call this before each rebuild without
        // freeing a blob twice.
        parts.Clear();
        singles.Clear();
        whole = null;
        gradient = null;
        version = 0;
    }

    /// <summary>Makes one blob for each glyph. Only characters that move one by one need them.</summary>
    void RefreshSingles()
    {
        // Comes first because it empties the list when the layout has changed; what remains then
        // is up to date.
        Refresh();
        if (singles.Count > 0) return;
        using var builder = new SKTextBlobBuilder();
        var glyphs = layout.Glyphs;
        for (int i = 0; i < glyphs.Length; i++) singles.Add(Build(builder, glyphs.Slice(i, 1))!);
    }

    /// <summary>
    /// Makes one blob with a run for each stretch of equal face, size and slant, as a run has a
    /// single font. Null without glyphs. Build leaves the builder empty, so callers use it again
    /// for the next blob.
    /// </summary>
    SKTextBlob? Build(SKTextBlobBuilder builder, ReadOnlySpan<PlacedGlyph> glyphs)
    {
        for (int start = 0, end; start < glyphs.Length; start = end)
        {
            var first = glyphs[start];
            bool isItalic = IsItalic(first);
            end = start + 1;
            while (end < glyphs.Length && HaveSameFont(glyphs[end], first)) end++;
            using var font = first.Face.MakeFont(first.Size);
            // Slants to the right: a point 10 above the baseline moves by 2.
            font.SkewX = isItalic ? -.2f : 0;
            var run = builder.AllocatePositionedRun(font, end - start);
            for (int i = start; i < end; i++)
            {
                run.Glyphs[i - start] = glyphs[i].Id;
                run.Positions[i - start] = new SKPoint(glyphs[i].Position.X, -glyphs[i].Position.Y);
            }
        }
        return builder.Build();

        bool HaveSameFont(in PlacedGlyph a, in PlacedGlyph b) => a.Face == b.Face && a.Size == b.Size && IsItalic(a) == IsItalic(b);

        bool IsItalic(in PlacedGlyph glyph) => layout.SpanAt(glyph.Character).Italic;
    }

    /// <summary>A gradient over the height of the capitals, which begins anew with each line.</summary>
    SKShader Gradient(Fill color)
    {
        // Keeps only the last gradient, so characters with changing colours make it anew each
        // time. The version counts because the bounds may differ after a new layout.
        if (gradient != null && gradientOf == (color, version)) return gradient;
        gradient?.Dispose();
        gradientOf = (color, version);
        float top = -layout.Bounds.Top;
        float pitch = layout.Bounds.Height / layout.LineCount;
        float head = (1 - layout.CapShare) / 2;
        SKColor start = color.Start.ToSkia();
        SKColor end = color.End.ToSkia();
        // A single line clamps, so that whatever reaches beyond it keeps the nearest colour
        // instead of starting the pattern again.
        if (layout.LineCount == 1)
            return gradient = SKShader.CreateLinearGradient(
                new SKPoint(0, top + head * pitch), new SKPoint(0, top + (1 - head) * pitch), [start, end], SKShaderTileMode.Clamp);
        // With more lines the pattern repeats at each line's height, and the doubled colours keep
        // the parts above and below the capitals plain.
        return gradient = SKShader.CreateLinearGradient(
            new SKPoint(0, top), new SKPoint(0, top + pitch), [start, start, end, end], [0, head, 1 - head, 1], SKShaderTileMode.Repeat);
    }
}
