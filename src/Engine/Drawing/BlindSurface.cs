using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>Takes down all that a frame draws and fills no pixel: what is left of drawing for the game to do where a graphics card does the rest.</summary>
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
        surface.Canvas.ClipRect(SKRect.Create(1, 1));
        return surface;
    }

    public override void Read(SKImageInfo info, IntPtr pixels) => throw new IOException("No picture has been drawn");

    public override void Dispose() => recorder.Dispose();
}
