using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>Reads image files into pixels at once: Skia would otherwise read them when they are first drawn, and delay that frame.</summary>
static class ImageFile
{
    /// <summary>Reads an image and frees the data. Any thread may call this.</summary>
    public static SKImage Read(SKData data)
    {
        using (data)
        {
            using var codec = SKCodec.Create(data) ?? throw new FormatException("This is no image");
            using var pixels = new SKBitmap(new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success) throw new FormatException("This image is damaged");
            pixels.SetImmutable();
            var image = SKImage.FromBitmap(pixels);
            if (!Painter.HasCard) MakeSmallerCopies(image);
            return image;
        }
    }

    /// <summary>
    /// Without a graphics card, Skia draws an image from the nearest smaller copy, and makes all copies when it first needs one. Drawing the image smaller
    /// makes them here, instead of in a frame.
    /// </summary>
    static void MakeSmallerCopies(SKImage image)
    {
        using var speck = SKSurface.Create(new SKImageInfo(1, 1));
        speck.Canvas.DrawImage(image, SKRect.Create(image.Width / 4f, image.Height / 4f), Painter.Smooth);
    }

    /// <summary>Reads an image file. A file that can't be read is logged and replaced with a transparent pixel: a fault in one picture must not stop the game.</summary>
    public static SKImage Read(string file)
    {
        try { return Read(SKData.Create(file) ?? throw new FileNotFoundException("There is no such file")); }
        catch (Exception error) when (error is FormatException or IOException)
        {
            EngineLog.Error($"{file}: {error.Message}");
            return SKImage.Create(new SKImageInfo(1, 1));
        }
    }
}
