using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws without a graphics card. A frame is recorded once; then each core draws one band of the picture, and of that only what has changed. The same scene
/// gives the same picture every time.
/// </summary>
sealed class MemorySurface : FrameSurface
{
    /// <summary>Bytes for the smaller copies of images. The copies of all images on the screen must fit in, or each frame makes them anew.</summary>
    const long ImageMemory = 512 << 20;

    /// <summary>Up to this many pixels, one core draws alone: waking the others would take longer.</summary>
    const int AreaForOneCore = 1 << 17;

    /// <summary>Each core draws at least this many rows of the picture.</summary>
    const int LeastRows = 64;

    readonly SKPictureRecorder recorder = new();
    readonly List<Band> changedBands = [];
    readonly Action<int> drawBand;
    SKBitmap pixels = null!;
    Band[] bands = [];
    SKPicture? frame;

    public MemorySurface(int width, int height)
    {
        drawBand = i => changedBands[i].Draw(frame!);
        SKGraphics.SetResourceCacheTotalByteLimit(ImageMemory);
        Resize(width, height);
    }

    public override int Width => pixels.Width;

    public override int Height => pixels.Height;

    /// <summary>The frame's rows from the top, without gaps, in the platform's own order of colours: any other takes twice the time.</summary>
    public IntPtr Pixels => pixels.GetPixels();

    /// <summary>False when the last frame looks like the one before.</summary>
    public bool HasChanged => changedBands.Count > 0;

    public override void Resize(int width, int height)
    {
        Free();
        pixels = new SKBitmap(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        Changes = new FrameChanges(width, height);
        bands = new Band[Math.Clamp(Environment.ProcessorCount, 1, Math.Max(1, height / LeastRows))];
        for (int i = 0; i < bands.Length; i++)
        {
            int top = height * i / bands.Length;
            int bottom = height * (i + 1) / bands.Length;
            var surface = SKSurface.Create(pixels.Info.WithSize(width, bottom - top), pixels.GetAddress(0, top), pixels.RowBytes, Properties);
            surface.Canvas.Translate(0, -top);
            bands[i] = new Band(surface, top, bottom, []);
        }
    }

    public override SKCanvas Begin()
    {
        Changes!.BeginFrame();
        return recorder.BeginRecording(SKRect.Create(Width, Height), useRTree: true);
    }

    public override void End()
    {
        changedBands.Clear();
        int area = 0;
        foreach (var band in bands)
        {
            band.Changed.Clear();
            Changes!.Collect(band.Top, band.Bottom, band.Changed);
            if (band.Changed.Count > 0) changedBands.Add(band);
            foreach (var part in band.Changed) area += part.Width * part.Height;
        }
        frame = recorder.EndRecording();
        using (frame)
        {
            if (area > AreaForOneCore) Parallel.For(0, changedBands.Count, drawBand);
            else
                foreach (var band in changedBands) band.Draw(frame);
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
        foreach (var band in bands) band.Surface.Dispose();
        pixels?.Dispose();
    }

    sealed record Band(SKSurface Surface, int Top, int Bottom, List<SKRectI> Changed)
    {
        public void Draw(SKPicture frame)
        {
            foreach (var part in Changed)
            {
                Surface.Canvas.Save();
                Surface.Canvas.ClipRect(part);
                Surface.Canvas.DrawPicture(frame);
                Surface.Canvas.Restore();
            }
        }
    }
}
