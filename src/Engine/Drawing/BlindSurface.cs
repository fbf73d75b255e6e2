using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>Records what a frame draws, without filling a pixel. It serves to measure the game's own work, as with a graphics card that does the rest.</summary>
sealed class BlindSurface(int width, int height) : FrameSurface
{
    readonly SKPictureRecorder recorder = new();

    public override int Width => width;

    public override int Height => height;

    public override void Resize(int newWidth, int newHeight) => (width, height) = (newWidth, newHeight);

    public override SKCanvas Begin() => recorder.BeginRecording(SKRect.Create(width, height));

    public override void End() => recorder.EndRecording().Dispose();

    public override SKSurface MakeSurface(int width, int height)
    {
        var surface = SKSurface.Create(new SKImageInfo(width, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        surface.Canvas.ClipRect(SKRect.Create(1, 1)); // fills one pixel at most
        return surface;
    }

    public override void Read(SKImageInfo info, IntPtr pixels) => throw new IOException("No picture has been drawn");

    public override void Dispose() => recorder.Dispose();
}
