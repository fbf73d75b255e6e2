using System.Numerics;
using Lumavale.Engine;
using SkiaSharp;

namespace Lumavale.Tests;

/// <summary>
/// A picture of 100 x 100 pixels in which a unit of the world is 10 pixels wide and zero lies in the middle, with a white background.
/// </summary>
public abstract class DrawingTest : GameTest
{
    protected readonly Camera Camera;

    protected DrawingTest()
    {
        Display.OpenMemory(100, 100);
        Camera = new SceneObject("Camera").Add<Camera>();
        Camera.Size = 5;
        Camera.Background = Color.White;
    }

    protected static Color Red => new(1, 0, 0);
    protected static Color Green => new(0, 1, 0);
    protected static Color Blue => new(0, 0, 1);

    /// <summary>A picture of one colour, or of several from left to right. Each colour is one unit of the world wide.</summary>
    protected static Picture Plain(params Color[] colors)
    {
        using var pixels = new SKBitmap(120 * colors.Length, 120);
        pixels.Erase(SKColors.White);
        for (int i = 0; i < colors.Length; i++)
            pixels.Erase((SKColor)new SKColorF(colors[i].R, colors[i].G, colors[i].B, colors[i].A), SKRectI.Create(120 * i, 0, 120, 120));
        using var file = pixels.Encode(SKEncodedImageFormat.Png, 100);
        return Picture.Read(file.ToArray());
    }

    protected static Sprite Show(Picture picture, float x = 0, float y = 0, SceneObject? parent = null)
    {
        var sprite = new SceneObject("Sprite", parent) { LocalPosition = new Vector2(x, y) }.Add<Sprite>();
        sprite.Picture = picture;
        return sprite;
    }

    /// <summary>Draws a frame and reads the colours at these points of the world.</summary>
    protected static string Look(params (float X, float Y)[] points)
    {
        Step();
        string file = Path.GetTempFileName();
        Display.Save(file);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        return string.Join(' ', points.Select(p => Name(picture.GetPixel((int)(50 + p.X * 10), (int)(50 - p.Y * 10)))));
    }

    static string Name(SKColor color) => (color.Red, color.Green, color.Blue) switch
    {
        (255, 255, 255) => "white",
        (0, 0, 0) => "black",
        (255, 0, 0) => "red",
        (0, 255, 0) => "green",
        (0, 0, 255) => "blue",
        (255, 255, 0) => "yellow",
        _ => $"#{color.Red:X2}{color.Green:X2}{color.Blue:X2}",
    };
}
