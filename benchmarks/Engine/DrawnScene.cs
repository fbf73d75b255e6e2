/*
 * Times one picture of a LivelyScene drawn by its camera, against a bare loop of Skia calls that
 * puts the same images and texts at the same places. Prepare builds both sides once and then
 * returns at once, so later runs reuse the scene, the surface and the text blobs. Both ways count
 * one whole picture as one step, which makes their times comparable.
 */
using Lumavale.Engine;
using SkiaSharp;

namespace Lumavale.Benchmarks;

/// <summary>Draws a lively scene with camera, draw list and components, compared with the same drawing calls written by hand.</summary>
sealed class DrawnScene : Benchmark, IDisposable
{
    const int Width = 1080, Height = 1920;

    readonly SKPaint paint = new();
    LivelyScene? scene;
    PictureTarget? target;
    SKSurface? surface;
    SKImage[] images = [];
    SKTextBlob[] texts = [];

    public override string Name => "engine: drawing 300 sprites and 40 labels";

    public override void Prepare()
    {
        if (scene != null) return;
        scene = new LivelyScene();
        target = new PictureTarget(Width, Height);
        surface = SKSurface.Create(new SKImageInfo(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        images = [.. LivelyScene.Pictures.Select(key => Assets.Load<Picture>(key).Image)];
        using var font = Font.Default.Face(600).MakeFont(LivelyScene.FontSize);
        // Labels are numbered on after the sprites, 300 to 339, so texts[0] holds "Level 300".
        texts = [.. Enumerable.Range(LivelyScene.Sprites, LivelyScene.Labels).Select(i => SKTextBlob.Create(LivelyScene.TextOf(i), font)!)];
    }

    public override int Run()
    {
        scene!.Camera.DrawTo(target!);
        return 1;
    }

    public override int RunPlainly()
    {
        var canvas = surface!.Canvas;
        canvas.Clear(SKColors.White);
        for (int i = 0; i < LivelyScene.Sprites + LivelyScene.Labels; i++)
        {
            var place = LivelyScene.PlaceOf(i) * Picture.PixelsPerUnit;
            // Skia counts y downwards from the top left corner, so the place is moved to the
            // centre and its y is subtracted: (0, 0) lands on pixel (540, 960).
            canvas.SetMatrix(SKMatrix.CreateTranslation(Width / 2 + place.X, Height / 2 - place.Y));
            if (i < LivelyScene.Sprites) canvas.DrawImage(images[i % images.Length], new SKRect(-60, -60, 60, 60), Painter.Smooth, paint);
            else canvas.DrawText(texts[i - LivelyScene.Sprites], -60, 14, paint);
        }
        return 1;
    }

    public void Dispose()
    {
        target?.Dispose();
        surface?.Dispose();
        scene?.Dispose();
    }
}
