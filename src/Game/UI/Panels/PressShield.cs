using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// An invisible layer over the whole game, which swallows presses while screens change: they were meant for what was there before. It covers a closing
/// panel's area until a moment after the panel has gone, and a newly opened one's for a moment. A player who goes on pressing at the same place has
/// not looked yet, so each of these presses prolongs the cover.
/// </summary>
public sealed class PressShield : Renderer, IPointerPress
{
    /// <summary>Seconds that presses are swallowed: after a change, after each swallowed press at the same place, and in all at most.</summary>
    const float Moment = .25f, Rhythm = .4f, Longest = 1.2f;

    /// <summary>Presses closer together than this are at the same place. It is a share of the screen's height.</summary>
    const float Near = .05f;

    static PressShield? current;

    readonly List<Cover> covers = [];

    /// <summary>Position of the last press that was not swallowed, in pixels of the screen.</summary>
    Vector2 lastPress;

    /// <summary>True while presses are swallowed anywhere. Code that presses buttons by itself waits for the end.</summary>
    public static bool IsUp => current.Exists() && current.covers.Exists(static cover => !cover.IsOver);

    public override Box Bounds => default;

    /// <summary>Swallows presses on the panel's present area for a moment. If the panel is closing, the moment begins when the panel has closed.</summary>
    internal static void Hold(UIPanel panel)
    {
        if (!current.Exists()) current = new SceneObject(nameof(PressShield)).Add<PressShield>();
        current.SortingLayer = SortingLayer.Top;
        current.Order = int.MaxValue;
        current.Add(panel);
    }

    void Add(UIPanel panel)
    {
        if (Camera.Main is not { } camera) return;
        covers.RemoveAll(cover => cover.Panel == panel);
        var areas = panel.Object.GetAllBelow<UIGraphic>().Where(StopsPointers).Select(graphic => OnScreen(graphic.Object.Rect!.WorldBounds));
        covers.Add(new Cover(panel, [.. areas]));

        static bool StopsPointers(UIGraphic graphic) =>
            graphic is { StopsPointers: true, IsOn: true } && UIGroup.Of(graphic.Object) is null or { StopsPointers: true };

        Box OnScreen(Box world) => Box.Between(camera.ToScreen(world.Min), camera.ToScreen(world.Max));
    }

    protected override void OnUpdate()
    {
        if (Input.Pressed is { } press) lastPress = press.Position;
        foreach (var cover in covers)
            if (cover.Panel is { IsOn: true, CurrentState: UIPanel.PanelTurningOffState }) cover.Begin();
        covers.RemoveAll(static cover => cover.IsOver);
        // Keys reach no button under a cover, and always press at the same place.
        if (KeyPress.IsEnter) covers.ForEach(static cover => cover.Prolong());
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
            Panel = panel;
            Areas = areas;
            Begin();
        }

        public UIPanel Panel { get; }

        /// <summary>Areas in pixels of the screen, because the camera may move meanwhile.</summary>
        public Box[] Areas { get; }

        public bool IsOver => Time.UnscaledNow >= end;

        public void Begin() => (end, latest) = (Time.UnscaledNow + Moment, Time.UnscaledNow + Longest);

        public void Prolong() => end = Math.Min(Time.UnscaledNow + Rhythm, latest);
    }
}
