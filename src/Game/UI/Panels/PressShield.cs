using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Lies over the whole game, unseen. A press that comes while screens change was meant for what stood there before: where a panel closes, nothing takes
/// one until a moment after it has gone, and what has opened takes none until it can be read. Who goes on pressing at one place has not looked yet, and waits
/// longer; who knows the way and is already at the next button does not.
/// </summary>
public sealed class PressShield : Renderer, IPointerPress
{
    /// <summary>Seconds after a change, after a press that came too early, and at the most.</summary>
    const float Moment = .25f, Rhythm = .4f, Longest = 1.2f;

    /// <summary>What is one place, as a share of the screen's height.</summary>
    const float Near = .05f;

    static PressShield? current;

    readonly List<Cover> covers = [];

    /// <summary>Where the last press was that has counted, in pixels of the screen.</summary>
    Vector2 lastPress;

    /// <summary>Somewhere presses wait: whoever chooses by itself what to press should wait, too.</summary>
    public static bool IsUp => current.Exists() && current.covers.Exists(static cover => !cover.IsOver);

    public override Box Bounds => default;

    /// <summary>Keeps presses off where the panel stands now, for a moment; while it closes, that moment has not begun.</summary>
    internal static void Hold(UIPanel panel)
    {
        if (!current.Exists()) current = new SceneObject(nameof(PressShield)).Add<PressShield>();
        (current.SortingLayer, current.Order) = (SortingLayer.Top, int.MaxValue);
        current.Add(panel);
    }

    void Add(UIPanel panel)
    {
        if (Camera.Main is not { } camera) return;
        covers.RemoveAll(cover => cover.Panel == panel);
        covers.Add(new Cover(panel, [.. from graphic in panel.Object.GetAllBelow<UIGraphic>() where StopsPointers(graphic) select OnScreen(graphic.Object.Rect!.WorldBounds)]));

        static bool StopsPointers(UIGraphic graphic) => graphic is { StopsPointers: true, IsOn: true } && UIGroup.Of(graphic.Object) is null or { StopsPointers: true };

        Box OnScreen(Box world) => Box.Between(camera.ToScreen(world.Min), camera.ToScreen(world.Max));
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed is { } press) lastPress = press.Position;
        foreach (var cover in covers)
            if (cover.Panel is { IsOn: true, CurrentState: UIPanel.PanelTurningOffState }) cover.Begin();
        covers.RemoveAll(static cover => cover.IsOver);
        // Keys press at one place always.
        if (KeyPress.IsOn) covers.ForEach(static cover => cover.Prolong());
    }

    protected override bool TakesPointer(Vector2 world) => FindAt(world) != null;

    protected override void Draw(Painter painter, Color tint) { }

    void IPointerPress.OnPointerDown(PointerEvent pointer)
    {
        if (Vector2.Distance(Camera.Main!.ToScreen(pointer.Position), lastPress) < Near * Display.Size.Y) FindAt(pointer.Position)?.Prolong();
        pointer.Swallow();
    }

    void IPointerPress.OnPointerUp(PointerEvent pointer) { }

    Cover? FindAt(Vector2 world)
    {
        if (covers.Count == 0 || Camera.Main is not { } camera) return null;
        var point = camera.ToScreen(world);
        return covers.Find(cover => !cover.IsOver && Array.Exists(cover.Areas, area => area.Contains(point)));
    }

    sealed class Cover
    {
        double end, latest;

        public Cover(UIPanel panel, Box[] areas)
        {
            (Panel, Areas) = (panel, areas);
            Begin();
        }

        public UIPanel Panel { get; }

        /// <summary>In pixels of the screen: the camera may go elsewhere meanwhile.</summary>
        public Box[] Areas { get; }

        public bool IsOver => Time.UnscaledNow >= end;

        public void Begin() => (end, latest) = (Time.UnscaledNow + Moment, Time.UnscaledNow + Longest);

        public void Prolong() => end = Math.Min(Time.UnscaledNow + Rhythm, latest);
    }
}
