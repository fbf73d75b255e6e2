using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws without a graphics card: the frame is recorded once, then all cores draw it, each one a band of the picture.
/// The same scene gives the same picture every time.
/// </summary>
sealed class MemorySurface : FrameSurface
{
    /// <summary>Holds the smaller copies of all images on the screen; when they don't fit, each frame makes them anew.</summary>
    const long ImageMemory = 512 << 20;

    readonly SKPictureRecorder recorder = new();
    readonly Action<int> drawBand;
    SKBitmap pixels = null!;
    SKSurface[] bands = [];
    SKPicture? frame;

    public MemorySurface(int width, int height)
    {
        drawBand = i => bands[i].Canvas.DrawPicture(frame);
        SKGraphics.SetResourceCacheTotalByteLimit(ImageMemory);
        Resize(width, height);
    }

    public override int Width => pixels.Width;

    public override int Height => pixels.Height;

    /// <summary>Rows from the top, without gaps, in the platform's own order of colours: any other takes twice the time.</summary>
    public IntPtr Pixels => pixels.GetPixels();

    public override void Resize(int width, int height)
    {
        Free();
        pixels = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        bands = new SKSurface[Math.Clamp(Environment.ProcessorCount, 1, Math.Max(1, height / 64))];
        for (int i = 0; i < bands.Length; i++)
        {
            int top = height * i / bands.Length, bottom = height * (i + 1) / bands.Length;
            bands[i] = SKSurface.Create(pixels.Info.WithSize(width, bottom - top), pixels.GetAddress(0, top), pixels.RowBytes, Properties);
            bands[i].Canvas.Translate(0, -top);
        }
    }

    public override SKCanvas Begin() => recorder.BeginRecording(SKRect.Create(Width, Height), useRTree: true);

    public override void End()
    {
        using (frame = recorder.EndRecording())
        {
            if (bands.Length == 1) drawBand(0);
            else Parallel.For(0, bands.Length, drawBand);
        }
        frame = null;
    }

    public override SKSurface MakeSurface(int width, int height) =>
        SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul), Properties);

    public override void Read(SKImageInfo info, IntPtr target)
    {
        using var source = pixels.PeekPixels();
        source.ReadPixels(info, target, info.RowBytes);
    }

    public override void Dispose()
    {
        Free();
        recorder.Dispose();
    }

    void Free()
    {
        foreach (var band in bands) band.Dispose();
        pixels?.Dispose();
    }
}
