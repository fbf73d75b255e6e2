using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws without a graphics card: the frame is recorded once, then all cores draw it, each one a band of the picture.
/// The same scene gives the same picture every time.
/// </summary>
sealed class MemorySurface : FrameSurface
{
    readonly SKPictureRecorder recorder = new();
    readonly SKBitmap pixels;
    readonly SKSurface[] bands;
    readonly Action<int> drawBand;
    SKPicture? frame;

    public MemorySurface(int width, int height)
    {
        // Any other order of colours takes twice the time.
        pixels = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        int count = Math.Clamp(Environment.ProcessorCount, 1, Math.Max(1, height / 64));
        bands = new SKSurface[count];
        for (int i = 0; i < count; i++)
        {
            int top = TopOf(i);
            bands[i] = SKSurface.Create(pixels.Info.WithSize(width, TopOf(i + 1) - top), pixels.GetAddress(0, top), pixels.RowBytes, Properties);
            bands[i].Canvas.Translate(0, -top);
        }
        drawBand = i => bands[i].Canvas.DrawPicture(frame);
    }

    public override int Width => pixels.Width;

    public override int Height => pixels.Height;

    /// <summary>Rows from the top, without gaps, in the platform's own order of colours.</summary>
    public IntPtr Pixels => pixels.GetPixels();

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
        foreach (var band in bands) band.Dispose();
        recorder.Dispose();
        pixels.Dispose();
    }

    int TopOf(int band) => Height * band / bands.Length;
}
