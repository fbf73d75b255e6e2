using System.Numerics;

namespace Lumavale.Engine;

/// <summary>How a picture takes the size of its rectangle. A stretched one keeps the size of its borders, where it has any.</summary>
public enum ImageMode
{
    Stretched,
    /// <summary>As large as fits, with its own proportions.</summary>
    Whole,
    /// <summary>Covers everything, with its own proportions; what does not fit is cut off.</summary>
    Covering,
    /// <summary>Repeated in its own size. The corners of a picture with borders are drawn once, and only what lies between them is repeated.</summary>
    Tiled,
    /// <summary>Stretched, with its mirror image to the left and right of the rectangle: scenery that goes on in a wide window.</summary>
    Flanked,
}

/// <summary>A picture in the interface. Without a picture it is a plain area in its tint.</summary>
public sealed class UIImage : UIGraphic
{
    public Picture? Picture
    {
        get;
        set
        {
            field = value;
            if (IsOn) value?.Expect();
        }
    }

    public ImageMode Mode { get; set; }

    /// <summary>The picture at the sides of a flanked one: the same scenery without what may be seen only once. Null for the picture itself.</summary>
    public Picture? Sides { get; set; }

    /// <summary>How much of it is shown, from 0 to 1, beginning at the left: a bar that fills.</summary>
    public float Amount { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>Rounds the corners of an area without a picture, and of a picture that is shown <see cref="ImageMode.Whole"/>.</summary>
    public Corners Corners { get; set; }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Picture?.Expect();
    }

    protected internal override void Draw(Painter painter, Color tint)
    {
        if (Amount <= 0) return;
        var area = Bounds;
        if (Amount >= 1)
        {
            DrawAll(painter, area, tint);
            return;
        }
        using var part = painter.Clip(new Box(area.Min, area.Size * new Vector2(Amount, 1)));
        DrawAll(painter, area, tint);
    }

    void DrawAll(Painter painter, Box area, Color tint)
    {
        if (!Picture.Exists())
        {
            painter.FillRect(area, tint, Corners);
            return;
        }
        switch (Mode)
        {
            case ImageMode.Stretched: painter.DrawSliced(Picture, Picture.Around(area, keepsBorders: true), tint); break;
            // Nothing hangs over round corners.
            case ImageMode.Whole when Corners != default: painter.Draw(Picture, InProportion(area, Math.Min), tint, Corners); break;
            case ImageMode.Whole: painter.Draw(Picture, Picture.Around(InProportion(area, Math.Min), keepsBorders: false), tint); break;
            case ImageMode.Covering:
                using (painter.Clip(area)) painter.Draw(Picture, Picture.Around(InProportion(area, Math.Max), keepsBorders: false), tint);
                break;
            case ImageMode.Tiled when Picture.Border != default:
                painter.DrawSliced(Picture, Picture.Around(area, keepsBorders: true), tint, repeat: true);
                break;
            case ImageMode.Tiled: painter.DrawTiled(Picture, area, tint, Picture.Size); break;
            case ImageMode.Flanked: DrawFlanked(painter, Picture, area, tint); break;
        }
    }

    void DrawFlanked(Painter painter, Picture picture, Box area, Color tint)
    {
        bool isScreenWider = Display.Size.X * area.Height > Display.Size.Y * area.Width; // in proportion to the height
        if (isScreenWider)
        {
            // The flanks reach a little under the middle, or the soft edges would leave a seam.
            var step = new Vector2(area.Width - 6, 0);
            var sides = Sides ?? picture;
            painter.Draw(sides, area with { Min = area.Min - step }, tint, Flip.X);
            painter.Draw(sides, area with { Min = area.Min + step }, tint, Flip.X);
        }
        painter.Draw(picture, area, tint);
    }

    Box InProportion(Box area, Func<float, float, float> choose)
    {
        var size = Picture!.BodySize * choose(area.Width / Picture.BodySize.X, area.Height / Picture.BodySize.Y);
        return new Box(area.Center - size / 2, size);
    }
}
