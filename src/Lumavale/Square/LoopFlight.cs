using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>Flies eights around the place where it began, nose first.</summary>
public sealed class LoopFlight : Component
{
    Vector2 middle;

    public Vector2 Size { get; set; } = new(3, 1);

    /// <summary>Seconds for one round.</summary>
    public float Round { get; set; } = 8;

    /// <summary>Where the picture's nose points, in degrees.</summary>
    public float Nose { get; set; }

    protected override void OnCreate() => middle = Object.LocalPosition;

    protected override void OnUpdate()
    {
        float turn = Time.Now / Round * MathF.Tau;
        Object.LocalPosition = middle + Size * new Vector2(MathF.Sin(turn), MathF.Sin(2 * turn));
        var way = Size * new Vector2(MathF.Cos(turn), 2 * MathF.Cos(2 * turn));
        Object.LocalRotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - Nose;
    }
}
