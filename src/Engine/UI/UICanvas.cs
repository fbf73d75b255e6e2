using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// The root of a part of the user interface. It covers the camera's view and lies in the same world as everything else, so that points of the interface and
/// of the board can be compared. Its rectangle is measured in pixels of the design. A canvas below another one only changes the order of drawing, and can
/// come and go at any time.
/// </summary>
public sealed class UICanvas : SortingGroup
{
    static readonly List<UICanvas> all = [];

    /// <summary>Size of the screen for which the interface is designed, in pixels.</summary>
    internal static readonly Vector2 Design = new(1080, 1920);

    /// <summary>Null for the main camera.</summary>
    [NotAuthored]
    public Camera? Camera { get; set; }

    /// <summary>True when the design is 1920 x 1080 instead of 1080 x 1920.</summary>
    public bool Landscape { get; set; }

    /// <summary>
    /// Decides which side of the screen is as long as the design's: 0 the width, 1 the height; values between mix the two. Below 0 the whole design always
    /// fits, and the rest of the screen lies around it.
    /// </summary>
    public float Match { get; set; } = -1;

    /// <summary>False to measure the rectangle in pixels of the screen.</summary>
    public bool Scales { get; set; } = true;

    /// <summary>The size of the rectangle on a screen with so many pixels.</summary>
    public Vector2 SizeFor(Vector2 screen)
    {
        if (!Scales) return screen;
        var wanted = Landscape ? new Vector2(Design.Y, Design.X) : Design;
        var ratio = screen / wanted;
        float scale = Match < 0 ? Math.Min(ratio.X, ratio.Y) : MathF.Pow(ratio.X, 1 - Match) * MathF.Pow(ratio.Y, Match);
        return screen / scale;
    }

    /// <summary>Makes all canvases follow their cameras. Called just before layouts and drawing.</summary>
    internal static void FitAll()
    {
        foreach (var canvas in all) canvas.Fit();
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        all.Add(this);
        if (Object.Rect == null) Object.Add<UIRect>();
        Fit();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        all.Remove(this);
    }

    void Fit()
    {
        if (Object.Parent?.GetAbove<UICanvas>() != null) return;
        var camera = Camera.Exists() ? Camera : Camera.Main;
        if (camera == null) return;
        var view = camera.View;
        var size = SizeFor(camera.PictureSize);
        Object.Rect!.SizeDelta = size;
        Object.Position = view.Center;
        Object.Scale = new Vector2(view.Height / size.Y);
    }
}
