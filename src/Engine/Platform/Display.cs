using System.Numerics;

namespace Lumavale.Engine;

/// <summary>The picture that the player sees, be it in a window or in memory.</summary>
public static class Display
{
    /// <summary>In pixels; at first the screen that the game is designed for.</summary>
    public static Vector2 Size { get; set; } = new(1080, 1920);
}
