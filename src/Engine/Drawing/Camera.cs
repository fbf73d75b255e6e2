using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Looks at the world from its object's position.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of what it sees, in units of the world.</summary>
    public float Size { get; set; } = 8;

    /// <summary>Cameras draw one above the other, the lowest first.</summary>
    public float Depth { get; set; }

    /// <summary>None: what was drawn before stays.</summary>
    public Color? Background { get; set; }

    /// <summary>The first camera that draws on the screen.</summary>
    public static Camera? Main => Scenes.First<Camera>();

    /// <summary>What it sees, in the world.</summary>
    public Box View
    {
        get
        {
            var half = new Vector2(Size * Display.Size.X / Display.Size.Y, Size);
            return new Box(Object.Position - half, half * 2);
        }
    }

    /// <summary>From pixels of the screen (from its lower left) to the world.</summary>
    public Vector2 ToWorld(Vector2 screen) => View.Min + screen * (View.Size / Display.Size);

    public Vector2 ToScreen(Vector2 world) => (world - View.Min) * (Display.Size / View.Size);
}
