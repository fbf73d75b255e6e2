using System.Numerics;

namespace Lumavale.Engine;

public enum SpriteMode { Simple, Sliced, Tiled }

/// <summary>A picture in the world. Its pivot lies at the object's position.</summary>
public sealed class Sprite : Renderer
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

    /// <summary>True to mirror the picture about its pivot.</summary>
    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>Width and height in the object's own units; zero for the picture's own size.</summary>
    public Vector2 Size { get; set; }

    /// <summary>How the picture fills <see cref="Size"/>, if that is set.</summary>
    public SpriteMode Mode { get; set; }

    protected internal override void OnEnable() => Picture?.Expect();

    public override Box Bounds
    {
        get
        {
            if (!Picture.Exists()) return default;
            var size = Size == default ? Picture.WorldSize : Size;
            var pivot = Picture.Pivot;
            return new Box(-new Vector2(FlipX ? 1 - pivot.X : pivot.X, FlipY ? 1 - pivot.Y : pivot.Y) * size, size);
        }
    }

    protected internal override void Draw(Painter painter, Color tint)
    {
        if (!Picture.Exists()) return;
        var flip = (FlipX ? Flip.X : 0) | (FlipY ? Flip.Y : 0);
        switch (Size == default ? SpriteMode.Simple : Mode)
        {
            case SpriteMode.Simple: painter.Draw(Picture, Bounds, tint, flip); break;
            case SpriteMode.Sliced: painter.DrawSliced(Picture, Bounds, tint, flip, unit: 1 / Picture.PixelsPerUnit); break;
            case SpriteMode.Tiled: painter.DrawTiled(Picture, Bounds, tint, Picture.WorldSize); break;
        }
    }
}
