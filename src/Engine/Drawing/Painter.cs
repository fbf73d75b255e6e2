using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws pictures and shapes on the frame. Coordinates are those of the object being drawn, y up. Colours are drawn as they are given: callers multiply them
/// by the renderer's tint. Everything is drawn with the renderer's material.
/// </summary>
public sealed class Painter : IDisposable
{
    /// <summary>
    /// Without a graphics card, an image of at least this many pixels that is neither scaled nor turned is copied pixel by pixel: that takes a fifth of the
    /// time.
    /// </summary>
    const int LargeImage = 1 << 19;

    /// <summary>True when a graphics card draws, false when the processor does.</summary>
    internal static bool HasCard { get; set; }

    /// <summary>
    /// How images are sampled when they are scaled or turned. On the processor, blending between two smaller copies would take ten times as long.
    /// </summary>
    internal static SKSamplingOptions Smooth => new(SKFilterMode.Linear, HasCard ? SKMipmapMode.Linear : SKMipmapMode.Nearest);

    readonly SKPaint picturePaint = new();
    readonly SKPaint shapePaint = new() { IsAntialias = true, IsDither = true }; // dithered, as a wide gradient would show steps otherwise
    readonly SKPaint layerPaint = new();
    readonly SKRoundRect roundRect = new();
    readonly SKPoint[] radii = new SKPoint[4];
    // A tint above 1 makes a picture lighter, which blending can't do.
    readonly NativeCache<Color, SKColorFilter> tints = new(static c => Math.Max(c.R, Math.Max(c.G, c.B)) > 1
        ? SKColorFilter.CreateColorMatrix([c.R, 0, 0, 0, 0, 0, c.G, 0, 0, 0, 0, 0, c.B, 0, 0, 0, 0, 0, 1, 0])
        : SKColorFilter.CreateBlendMode(c.WithAlpha(1).ToSkia(), SKBlendMode.Modulate));
    readonly NativeCache<(Fill Fill, Box Box), SKShader> gradients = new(static key => MakeGradient(key.Fill, key.Box));
    readonly NativeCache<float, SKMaskFilter> blurs = new(static radius => SKMaskFilter.CreateBlur(SKBlurStyle.Normal, radius / 2));
    Matrix3x2 worldToPixels = Matrix3x2.Identity;
    FrameChanges? changes;
    int frame;

    /// <summary>
    /// For <c>Drawing</c> and <c>Text</c> only. Its coordinates are the object's, but with y running down, so that letters and images stand upright. Callers
    /// restore what they change of its state, and call <see cref="Mark"/> for what they draw.
    /// </summary>
    internal SKCanvas Canvas { get; private set; } = null!;

    /// <summary>Converts the object's own coordinates to the world's.</summary>
    public Matrix3x2 Transform { get; private set; } = Matrix3x2.Identity;

    /// <summary>Pixels of the target in one unit of the object's coordinates.</summary>
    public float PixelsPerUnit => MathF.Sqrt(MathF.Abs((Transform * worldToPixels).GetDeterminant()));

    /// <summary>The material for what is drawn next; at first the renderer's.</summary>
    public Material? Material { get; set; }

    /// <summary>Shader values that replace those of the material; at first the renderer's.</summary>
    public ShaderValues? Values { get; set; }

    // ---- Pictures ----

    /// <summary>Stretches the picture over the box.</summary>
    public void Draw(Picture picture, Box box, Color tint, Flip flip = Flip.None)
    {
        if (tint.A <= 0) return;
        using var turned = Turn(box, flip);
        if (Material?.Program != null)
        {
            DrawShape(box, tint, corners: default, blur: 0, picture);
            return;
        }
        Mark(box, HashCode.Combine(picture.Image.UniqueId, tint));
        if (HasCard || !TryDrawOnPixels(picture.Image, box, tint)) Canvas.DrawImage(picture.Image, box.ToSkia(), Smooth, PicturePaint(tint));
    }

    /// <summary>Draws the picture with round corners; a clip would cost several times as much.</summary>
    public void Draw(Picture picture, Box box, Color tint, Corners corners)
    {
        if (tint.A <= 0) return;
        if (Material?.Program != null)
        {
            DrawShape(box, tint, corners, blur: 0, picture);
            return;
        }
        Mark(box, HashCode.Combine(picture.Image.UniqueId, tint, corners));
        var paint = PicturePaint(tint);
        paint.Shader = picture.PlaceShader;
        paint.IsAntialias = true;
        int state = Canvas.Save();
        Canvas.Concat(SKMatrix.CreateScaleTranslation(box.Width, -box.Height, box.Left, -box.Bottom)); // maps places on the picture (0 to 1, y up) to the box
        var upsideDown = new Corners(corners.BottomLeft, corners.BottomRight, corners.TopRight, corners.TopLeft);
        var wholePicture = new Box(0, -1, 1, 1); // from 0 to 1 once RoundRect has turned y round
        Canvas.DrawRoundRect(RoundRect(wholePicture, upsideDown, Vector2.One / box.Size), paint);
        Canvas.RestoreToCount(state);
        paint.Shader = null;
        paint.IsAntialias = false;
    }

    bool TryDrawOnPixels(SKImage image, Box box, Color tint)
    {
        if (image.Width * image.Height < LargeImage) return false;
        if (Canvas.TotalMatrix is not { SkewX: 0, SkewY: 0, ScaleX: > 0, ScaleY: > 0 }) return false;
        var place = Canvas.TotalMatrix.MapRect(box.ToSkia());
        if (MathF.Abs(place.Width - image.Width) > .1f || MathF.Abs(place.Height - image.Height) > .1f) return false;
        Canvas.Save();
        Canvas.SetMatrix(SKMatrix.Identity);
        Canvas.DrawImage(image, MathF.Round(place.Left), MathF.Round(place.Top), SKSamplingOptions.Default, PicturePaint(tint));
        Canvas.Restore();
        return true;
    }

    /// <summary>Stretches the picture's middle and keeps the size of its <see cref="Picture.Border"/>.</summary>
    /// <param name="unit">
    /// Length of a pixel of the design in the object's coordinates: 1 in the interface, 1 / <see cref="Picture.PixelsPerUnit"/> in the world.
    /// </param>
    /// <param name="repeat">True to repeat the sides between the corners, a whole number of times, instead of stretching them: lace and stitches.</param>
    public void DrawSliced(Picture picture, Box box, Color tint, Flip flip = Flip.None, float unit = 1, bool repeat = false)
    {
        if (tint.A <= 0) return;
        var border = picture.Border;
        if (border == default || Material?.Program != null)
        {
            Draw(picture, box, tint, flip);
            return;
        }
        // Borders that don't fit into the box shrink.
        float fit = Math.Min(1, Math.Min(box.Width / ((border.Left + border.Right) * unit), box.Height / ((border.Top + border.Bottom) * unit)));
        unit *= fit;
        // All parts are drawn from the same copy of the image, one that suits the borders. For a squeezed middle Skia would choose a smaller copy, which
        // looks blurred.
        float pixel = unit * PixelsPerUnit; // length of a pixel of the design, in pixels of the target
        float read = picture.Image.Width * picture.Image.Height / (picture.Size.X * picture.Size.Y); // area of the same pixel, in pixels of the image
        var image = CopyFor(picture, read, pixel * pixel).Image;
        int width = image.Width;
        int height = image.Height;
        var scale = new Vector2(width, height) / picture.Size;
        Span<float> fromX = [0, border.Left * scale.X, width - border.Right * scale.X, width];
        Span<float> fromY = [0, border.Top * scale.Y, height - border.Bottom * scale.Y, height];
        Span<float> toX = [box.Left, box.Left + border.Left * unit, box.Right - border.Right * unit, box.Right];
        Span<float> toY = [-box.Top, -box.Top + border.Top * unit, -box.Bottom - border.Bottom * unit, -box.Bottom];
        var paint = PicturePaint(tint);
        using var turned = Turn(box, flip);
        Mark(box, HashCode.Combine(picture.Image.UniqueId, tint, unit, repeat));
        for (int y = 0; y < 3; y++)
            for (int x = 0; x < 3; x++)
            {
                var from = new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]);
                var to = new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]);
                if (to.Width <= 0 || to.Height <= 0) continue;
                int across = repeat && x == 1 && y != 1 ? Times(to.Width, from.Width / scale.X) : 1;
                int down = repeat && y == 1 && x != 1 ? Times(to.Height, from.Height / scale.Y) : 1;
                var step = new SKSize(to.Width / across, to.Height / down);
                for (int i = 0; i < across * down; i++)
                {
                    var part = SKRect.Create(to.Left + step.Width * (i % across), to.Top + step.Height * (i / across), step.Width, step.Height);
                    Canvas.DrawImage(image, from, part, new SKSamplingOptions(SKFilterMode.Linear), paint);
                }
            }

        int Times(float length, float one) => Math.Max(1, (int)MathF.Round(length / (one * unit)));
    }

    /// <summary>Repeats the picture over the box, beginning at its lower left.</summary>
    /// <param name="tile">Size of one repetition in the object's coordinates.</param>
    public void DrawTiled(Picture picture, Box box, Color tint, Vector2 tile, Vector2 offset = default)
    {
        if (tint.A <= 0 || tile.X <= 0 || tile.Y <= 0) return;
        using var clipped = Clip(box);
        var start = new Vector2(box.Left - Wrap(offset.X, tile.X), box.Bottom - Wrap(offset.Y, tile.Y));
        for (float y = start.Y; y < box.Top; y += tile.Y)
            for (float x = start.X; x < box.Right; x += tile.X) Draw(picture, new Box(new Vector2(x, y), tile), tint);

        static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;
    }

    /// <summary>Draws triangles. Each vertex has its colour times the tint; a picture fills the triangles where one is given.</summary>
    public void Draw(Mesh mesh, Color tint, Picture? picture = null)
    {
        if (mesh.IndexCount == 0 || tint.A <= 0) return;
        if (changes != null) Mark(mesh.Bounds, HashCode.Combine(mesh.Look, picture?.Image.UniqueId, tint)); // bounds and look go through all vertices
        var paint = PicturePaint(tint);
        using var made = Material?.Program?.Make(picture, Matrix3x2.Identity, Material.Values, Values);
        if (made == null && picture != null && !HasCard) picture = CopyFor(mesh, picture);
        paint.Shader = made ?? picture?.PlaceShader;
        var places = paint.Shader == null ? null : mesh.Places;
        Canvas.DrawVertices(SKVertexMode.Triangles, mesh.Positions, places, mesh.Colors, SKBlendMode.Modulate, mesh.Indices, paint);
        paint.Shader = null;
    }

    /// <summary>
    /// Finds a copy of the picture that suits the size of the triangles. On the processor they read a picture pixel by pixel, and one that is much too large
    /// looks speckled.
    /// </summary>
    Picture CopyFor(Mesh mesh, Picture picture)
    {
        var (covered, shown) = mesh.Areas;
        return CopyFor(picture, shown * picture.Image.Width * picture.Image.Height, covered * PixelsPerUnit * PixelsPerUnit);
    }

    /// <param name="read">Pixels of the picture that are shown.</param>
    /// <param name="pixels">Pixels of the target on which they are shown.</param>
    static Picture CopyFor(Picture picture, float read, float pixels)
    {
        for (int i = 0; i < PictureSheet.MostHalvings && read > 2 * pixels; i++)
        {
            picture = picture.Half;
            read /= 4;
        }
        return picture;
    }

    // ---- Shapes ----

    /// <param name="blur">Softens the edge over this distance: shadows and glows.</param>
    public void FillRect(Box box, Fill fill, Corners corners = default, float blur = 0) => DrawShape(box, fill, corners, blur);

    void DrawShape(Box box, Fill fill, Corners corners, float blur, Picture? picture = null)
    {
        if (fill.Start.A <= 0 && fill.End.A <= 0) return;
        Mark(box.Grow(2 * blur), HashCode.Combine(fill, corners, blur));
        using var made = Material?.Program?.Make(picture, new Matrix3x2(box.Width, 0, 0, -box.Height, box.Left, -box.Bottom), Material.Values, Values);
        shapePaint.BlendMode = BlendModeOf(Material);
        shapePaint.Shader = made ?? (fill.Start == fill.End ? null : gradients[(fill, box)]);
        // A material's shader takes the tint's opacity from the paint, but its colour only from a filter.
        var color = made != null ? Color.White.WithAlpha(fill.Start.A)
            : shapePaint.Shader != null ? Color.White
            : fill.Start;
        shapePaint.ColorF = color.ToSkiaF();
        shapePaint.ColorFilter = made != null ? FilterFor(fill.Start) : null;
        shapePaint.MaskFilter = blur > 0 ? blurs[blur] : null;
        if (corners == default) Canvas.DrawRect(box.ToSkia(), shapePaint);
        else Canvas.DrawRoundRect(RoundRect(box, corners), shapePaint);
        shapePaint.Shader = null;
    }

    // ---- State ----

    /// <summary>Until the result is disposed, nothing outside the box is drawn.</summary>
    public Undo Clip(Box box, Corners corners = default)
    {
        int state = Canvas.SaveCount;
        SaveAndClip(box, corners, inverted: false);
        return new Undo(this, state);
    }

    /// <summary>Until the result is disposed, coordinates are those of a child with this pose.</summary>
    public Undo Move(Matrix3x2 pose)
    {
        int state = Canvas.Save();
        var before = Transform;
        Place(pose * Transform);
        return new Undo(this, state, before);
    }

    /// <summary>Undoes, when disposed, what a call has changed.</summary>
    public readonly ref struct Undo(Painter painter, int state, Matrix3x2? transform = null)
    {
        public void Dispose()
        {
            if (painter == null) return; // a default value: nothing was changed
            painter.Restore(state);
            if (transform is { } before) painter.Transform = before;
        }
    }

    // ---- For those who run the painter ----

    /// <summary>Begins a picture: all that follows is drawn on this canvas.</summary>
    /// <param name="changes">Is told of everything that is drawn; may be null.</param>
    internal void Begin(SKCanvas canvas, FrameChanges? changes = null)
    {
        Canvas = canvas;
        this.changes = changes;
        Material = null;
        Values = null;
        Look(Matrix3x2.Identity);
    }

    /// <summary>Sets how places in the world become pixels of the picture.</summary>
    internal void Look(Matrix3x2 toPixels)
    {
        worldToPixels = toPixels;
        Place(Matrix3x2.Identity);
    }

    internal void Clear(Color color)
    {
        changes?.AddEverywhere(color.GetHashCode());
        Canvas.Clear(color.ToSkiaF());
    }

    /// <summary>Notes that something is drawn within the box, for <see cref="FrameChanges"/>. What a shader draws counts as changed in every frame.</summary>
    /// <param name="look">A hash of all that decides how it looks, except place, material and clip.</param>
    internal void Mark(Box box, int look) => changes?.Add(Canvas, box.ToSkia(), HashCode.Combine(look, Material?.Blend, Material?.Program == null ? 0 : frame));

    /// <summary>Switches to the coordinates of an object.</summary>
    internal void Place(Matrix3x2 toWorld)
    {
        Transform = toWorld;
        Canvas.SetMatrix((Matrix3x2.CreateScale(1, -1) * toWorld * worldToPixels).ToSkia());
    }

    /// <summary>
    /// Ends the clips and layers that have begun since the canvas had this save count. Nothing else may end them, or <see cref="FrameChanges"/> would take
    /// what follows for a part of them.
    /// </summary>
    internal void Restore(int state)
    {
        Canvas.RestoreToCount(state);
        changes?.Close(Canvas);
    }

    internal void SaveAndClip(Box box, Corners corners, bool inverted)
    {
        var operation = inverted ? SKClipOperation.Difference : SKClipOperation.Intersect;
        Canvas.Save();
        if (corners == default) Canvas.ClipRect(box.ToSkia(), operation, antialias: true);
        else Canvas.ClipRoundRect(RoundRect(box, corners), operation, antialias: true);
        changes?.Open(Canvas, HashCode.Combine(box, corners, inverted));
    }

    /// <summary>Begins a separate layer for what follows, until the canvas is restored twice.</summary>
    internal void SaveLayer(Box? box)
    {
        Canvas.Save();
        if (box is { } bounds) Canvas.ClipRect(bounds.ToSkia());
        BeginLayer(SKBlendMode.SrcOver, box);
    }

    /// <summary>
    /// Begins a layer that is clipped to the box. With <see cref="LayerUse.KeepInside"/> it is a mask: of the layer below, only what lies under its opaque
    /// parts remains. With <see cref="LayerUse.KeepOutside"/> only the rest remains.
    /// </summary>
    internal Undo Layer(Box box, LayerUse use = LayerUse.Draw)
    {
        int state = Canvas.Save();
        Canvas.ClipRect(box.ToSkia());
        Mark(box, (int)use);
        BeginLayer(use switch { LayerUse.KeepInside => SKBlendMode.DstIn, LayerUse.KeepOutside => SKBlendMode.DstOut, _ => SKBlendMode.SrcOver }, box);
        return new Undo(this, state);
    }

    void BeginLayer(SKBlendMode mode, Box? box)
    {
        layerPaint.BlendMode = mode;
        Canvas.SaveLayer(layerPaint);
        changes?.Open(Canvas, HashCode.Combine(mode, box));
    }

    internal void NextFrame()
    {
        frame++;
        tints.NextFrame();
        gradients.NextFrame();
        blurs.NextFrame();
    }

    public void Dispose()
    {
        tints.Dispose();
        gradients.Dispose();
        blurs.Dispose();
        picturePaint.Dispose();
        shapePaint.Dispose();
        layerPaint.Dispose();
        roundRect.Dispose();
    }

    internal static SKBlendMode BlendModeOf(Material? material) => material?.Blend switch
    {
        Blend.Additive => SKBlendMode.Plus,
        Blend.Multiply => SKBlendMode.Multiply,
        Blend.Screen => SKBlendMode.Screen,
        _ => SKBlendMode.SrcOver,
    };

    SKPaint PicturePaint(Color tint)
    {
        picturePaint.ColorF = Color.White.WithAlpha(tint.A).ToSkiaF();
        picturePaint.ColorFilter = FilterFor(tint);
        picturePaint.BlendMode = BlendModeOf(Material);
        return picturePaint;
    }

    SKColorFilter? FilterFor(Color tint) => tint.R == 1 && tint.G == 1 && tint.B == 1 ? null : tints[tint.WithAlpha(1)];

    Undo Turn(Box box, Flip flip)
    {
        if (flip == Flip.None) return default;
        int state = Canvas.Save();
        Canvas.Scale(flip.HasFlag(Flip.X) ? -1 : 1, flip.HasFlag(Flip.Y) ? -1 : 1, box.Center.X, -box.Center.Y);
        return new Undo(this, state);
    }

    SKRoundRect RoundRect(Box box, Corners corners) => RoundRect(box, corners, Vector2.One);

    SKRoundRect RoundRect(Box box, Corners corners, Vector2 unit)
    {
        radii[0] = Radii(corners.TopLeft);
        radii[1] = Radii(corners.TopRight);
        radii[2] = Radii(corners.BottomRight);
        radii[3] = Radii(corners.BottomLeft);
        roundRect.SetRectRadii(box.ToSkia(), radii);
        return roundRect;

        SKPoint Radii(float radius) => new(radius * unit.X, radius * unit.Y);
    }

    /// <summary>A linear gradient whose end colours lie on the box's edges, at any angle.</summary>
    static SKShader MakeGradient(Fill fill, Box box)
    {
        var (sin, cos) = MathF.SinCos(fill.Angle * (MathF.PI / 180));
        var half = new Vector2(cos, sin) * ((MathF.Abs(cos) * box.Width + MathF.Abs(sin) * box.Height) / 2);
        Vector2 start = box.Center - half;
        Vector2 end = box.Center + half;
        SKColor[] colors = [fill.Start.ToSkia(), fill.End.ToSkia()];
        return SKShader.CreateLinearGradient(new SKPoint(start.X, -start.Y), new SKPoint(end.X, -end.Y), colors, SKShaderTileMode.Clamp);
    }
}

enum LayerUse { Draw, KeepInside, KeepOutside }

[Flags]
public enum Flip { None, X, Y }
