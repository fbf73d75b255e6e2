using System.Numerics;

namespace Lumavale;

/// <summary>Width and height of a picture, written "540x960".</summary>
readonly record struct PixelSize(int Width, int Height)
{
    const int Largest = 8192; // pixels on a side

    public static implicit operator Vector2(PixelSize size) => new(size.Width, size.Height);

    public static PixelSize Parse(string text)
    {
        if (text.Split('x') is [var width, var height]
            && int.TryParse(width, out int w) && w is > 0 and <= Largest
            && int.TryParse(height, out int h) && h is > 0 and <= Largest)
            return new PixelSize(w, h);
        throw new FormatException($"\"{text}\" is no size such as 540x960");
    }
}
