using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>A picture that cameras draw into. It lives until it is disposed, at the latest until the screen is closed.</summary>
public sealed class PictureTarget : IDisposable
{
    static readonly HashSet<PictureTarget> all = [];

    readonly SKSurface surface;

    public PictureTarget(int width, int height)
    {
        Size = new Vector2(width, height);
        surface = Display.MakeSurface(width, height);
        Picture = new Picture(surface.Snapshot());
        all.Add(this);
    }

    /// <summary>In pixels.</summary>
    public Vector2 Size { get; }

    /// <summary>Always shows what was drawn last. One pixel of the target is one pixel of the design (a 1080 × 1920 screen).</summary>
    public Picture Picture { get; }

    public void Dispose()
    {
        if (!all.Remove(this)) return;
        FreeSnapshot();
        Picture.End();
        surface.Dispose();
    }

    internal void Draw(Action<Painter> draw)
    {
        ObjectDisposedException.ThrowIf(Picture.IsDestroyed, this);
        FreeSnapshot(); // changing the surface while it exists would copy all pixels
        Display.Painter.Begin(surface.Canvas);
        draw(Display.Painter);
        Picture.Image = surface.Snapshot();
    }

    /// <summary>The picture alone would free it on another thread, which a graphics card doesn't know.</summary>
    void FreeSnapshot()
    {
        Picture.Image.Dispose();
        Picture.Image = null!;
    }

    internal static void DisposeAll()
    {
        foreach (var target in all.ToArray()) target.Dispose();
    }
}
