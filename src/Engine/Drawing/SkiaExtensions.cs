using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>Converts the engine's types to those of Skia, whose y runs down.</summary>
static class SkiaExtensions
{
    public static SKColor ToSkia(this Color color) => new(ToByte(color.R), ToByte(color.G), ToByte(color.B), ToByte(color.A));

    public static SKColorF ToSkiaF(this Color color) => new(color.R, color.G, color.B, color.A);

    public static SKRect ToSkia(this Box box) => new(box.Left, -box.Top, box.Right, -box.Bottom);

    /// <summary>Leaves y as it is, unlike the one for a box.</summary>
    public static SKMatrix ToSkia(this Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + .5f);
}
