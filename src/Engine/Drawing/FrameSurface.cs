using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>The surface that frames are drawn on: the graphics card's, or one in memory. It must be disposed on the thread that draws.</summary>
[NotPatchable]
abstract class FrameSurface : IDisposable
{
    /// <summary>Makes Skia draw letters from their outlines, so that letters that grow or turn aren't made anew for each size.</summary>
    protected static readonly SKSurfaceProperties Properties = new(SKSurfacePropsFlags.UseDeviceIndependentFonts, SKPixelGeometry.Unknown);

    public abstract int Width { get; }

    public abstract int Height { get; }

    /// <summary>Finds what has changed since the last frame, so that only that is drawn; null where every frame is drawn whole.</summary>
    public FrameChanges? Changes { get; protected set; }

    /// <summary>Changes the size; what was drawn is lost.</summary>
    public abstract void Resize(int width, int height);

    public abstract SKCanvas Begin();

    /// <summary>Completes the picture; it can be read from now on.</summary>
    public abstract void End();

    /// <summary>Makes another surface on the same device.</summary>
    public abstract SKSurface MakeSurface(int width, int height);

    public abstract void Read(SKImageInfo info, IntPtr pixels);

    public abstract void Dispose();

    public void Save(string file)
    {
        using var pixels = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        Read(pixels.Info, pixels.GetPixels());
        using var all = pixels.PeekPixels();
        using var data = (Path.GetExtension(file) == ".webp"
            ? all.Encode(new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 85))
            : all.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 3))) ?? throw new IOException("The picture could not be written");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
