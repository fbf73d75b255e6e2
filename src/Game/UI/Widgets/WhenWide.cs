using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Gives its object another place, size or direction while the window is wide. A value that is null stays as it is. But when <see cref="Anchors"/> is set,
/// place and size begin with their authored values, because a scroll view or a layout may have changed them for the old anchors.
/// </summary>
public sealed class WhenWide : Component
{
    /// <summary>Ratio of the window's width to its height from which a level's interface has room on both sides of the board.</summary>
    const float Wide = 1.5f;

    /// <summary>What the object had before the window turned wide; null while it is upright.</summary>
    State? uprightState;
    (Vector2 At, Vector2 Size) authored;
    bool hasTurned;

    public static bool IsWide => Reaches(Wide);

    /// <summary>Ratio of the window's width to its height from which it counts as wide.</summary>
    public float From { get; set; } = Wide;

    public Anchors? Anchors { get; set; }
    public Vector2? Pivot { get; set; }
    public Vector2? At { get; set; }
    public Vector2? Size { get; set; }
    public Vector2? Scale { get; set; }
    public float? Rotation { get; set; }

    /// <summary>Direction of the row, the column or the scroll view on this object.</summary>
    public LineTurn? Turn { get; set; }

    /// <summary>Runs a frame after the window has turned wide, or upright again: everything has its new place and size by then.</summary>
    public EventList OnTurned { get; set; } = new();

    protected override void OnCreate() => authored = (Object.Rect!.AnchoredPosition, Object.Rect.SizeDelta);

    protected override void OnEnable() => Place();

    protected override void OnUpdate()
    {
        if (hasTurned)
        {
            hasTurned = false;
            OnTurned.Invoke();
        }
        Place();
    }

    static bool Reaches(float shape) => Display.Size.X >= shape * Display.Size.Y;

    void Place()
    {
        if (Reaches(From) == uprightState.HasValue) return;
        var rect = Object.Rect!;
        var line = Get<UILine>();
        // The rest values leave out an animator's movement, but not a tween's.
        var now = new State(rect.Anchors, rect.Pivot, rect.RestPlace, rect.SizeDelta, Object.RestScale, Object.RestRotation, line?.Turn ?? default);
        var (at, size) = Anchors == null ? (now.At, now.Size) : authored;
        var next = uprightState ?? new State(
            Anchors ?? now.Anchors, Pivot ?? now.Pivot, At ?? at, Size ?? size,
            Scale ?? now.Scale, Rotation ?? now.Rotation, Turn ?? now.Turn);
        rect.Anchors = next.Anchors;
        rect.Pivot = next.Pivot;
        rect.AnchoredPosition = next.At;
        rect.SizeDelta = next.Size;
        if (next.Scale != now.Scale) Object.LocalScale = next.Scale;
        Object.LocalRotation = next.Rotation;
        line?.Turn = next.Turn;
        if (Turn != null && Get<UIScroll>() is { } scroll) (scroll.Horizontal, scroll.Vertical) = (scroll.Vertical, scroll.Horizontal);
        uprightState = uprightState == null ? now : null;
        hasTurned = true;
    }

    readonly record struct State(Anchors Anchors, Vector2 Pivot, Vector2 At, Vector2 Size, Vector2 Scale, float Rotation, LineTurn Turn);
}
