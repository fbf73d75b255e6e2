using System.Numerics;

namespace Lumavale.UI;

/// <summary>Another place for a rectangle while the window is wide. What isn't named stays as it is authored.</summary>
public sealed class WhenWide : Component
{
    /// <summary>From this shape on, a level's interface has room on both sides of the board.</summary>
    const float Wide = 1.5f;

    (Anchors Anchors, Vector2 At, Vector2 Size)? upright;

    public static bool IsWide => Reaches(Wide);

    /// <summary>The window's width by its height.</summary>
    public float From { get; set; } = Wide;

    public Anchors? Anchors { get; set; }
    public Vector2? At { get; set; }
    public Vector2? Size { get; set; }

    protected override void OnEnable() => Place();

    protected override void OnUpdate() => Place();

    static bool Reaches(float shape) => Display.Size.X >= shape * Display.Size.Y;

    void Place()
    {
        if (Reaches(From) == upright.HasValue) return;
        var rect = Object.Rect!;
        var now = (rect.Anchors, rect.AnchoredPosition, rect.SizeDelta);
        (rect.Anchors, rect.AnchoredPosition, rect.SizeDelta) = upright ?? (Anchors ?? now.Anchors, At ?? now.AnchoredPosition, Size ?? now.SizeDelta);
        upright = upright == null ? now : null;
    }
}
