using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Looks at the world from its object's position, without turning.</summary>
public sealed class Camera : Component
{
    /// <summary>Half the height of what it sees, in units of the world.</summary>
    public float Size { get; set; } = 8;

    /// <summary>Cameras draw one above the other, the lowest first.</summary>
    public float Depth { get; set; }

    /// <summary>Null to draw over what is there already.</summary>
    public Color? Background { get; set; }

    /// <summary>The layers of the objects that it sees (<see cref="SceneObject.Layer"/>); empty for all.</summary>
    public List<string> Layers { get; set; } = [];

    /// <summary>Null to draw on the screen.</summary>
    [NotAuthored]
    public PictureTarget? Target { get; set; }

    /// <summary>The lowest active camera that draws on the screen.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? main = null;
            foreach (var camera in All)
                if (camera.Target == null && (main == null || camera.Depth < main.Depth)) main = camera;
            return main;
        }
    }

    internal static List<Camera> All { get; } = [];

    /// <summary>Size of the picture that it draws, in pixels.</summary>
    public Vector2 PictureSize => Target?.Size ?? Display.Size;

    /// <summary>The part of the world that it sees.</summary>
    public Box View => ViewFor(PictureSize);

    /// <summary>Converts a pixel of the picture, counted from the lower left, to a place in the world.</summary>
    public Vector2 ToWorld(Vector2 pixel)
    {
        var view = View;
        return view.Min + pixel * (view.Size / PictureSize);
    }

    /// <summary>The opposite of <see cref="ToWorld"/>.</summary>
    public Vector2 ToScreen(Vector2 world)
    {
        var view = View;
        return (world - view.Min) * (PictureSize / view.Size);
    }

    /// <summary>Draws, once, what the camera sees at this moment.</summary>
    public void DrawTo(PictureTarget target) => target.Draw(painter => Draw(painter, target.Size));

    internal void Draw(Painter painter, Vector2 size)
    {
        var view = ViewFor(size);
        float scale = size.Y / view.Height;
        painter.Look(new Matrix3x2(scale, 0, 0, -scale, -view.Left * scale, view.Top * scale));
        if (Background is { } color) painter.Clear(color);
        DrawList.Draw(painter, view, Layers);
    }

    protected internal override void OnEnable() => All.Add(this);

    protected internal override void OnDisable() => All.Remove(this);

    Box ViewFor(Vector2 pixels)
    {
        var half = new Vector2(Size * pixels.X / pixels.Y, Size);
        return new Box(Object.Position - half, half * 2);
    }
}
