using System.Numerics;
using SkiaSharp;

namespace Lumavale.Engine;

/// <summary>
/// Draws into a picture of the frame. Coordinates are those of the object being drawn, y up. Only code in <c>Drawing</c> and <c>Text</c> may use <see cref="Canvas"/>.
/// </summary>
public sealed partial class Painter
{
    internal SKCanvas Canvas { get; private set; } = null!;

    /// <summary>From the object's own coordinates to the world.</summary>
    public Matrix3x2 Transform { get; internal set; }
}
