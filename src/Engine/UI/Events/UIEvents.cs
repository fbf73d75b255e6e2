using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Brings pointers and keys to the interface, at the beginning of each frame. Whatever is drawn on top gets them.
/// </summary>
public static class UIEvents
{
    /// <summary>A press that moves farther than this, in pixels of the design, is a drag.</summary>
    const float DragThreshold = 14;

    const int MouseId = 0;

    /// <summary>For events that no pointer makes; their handlers get none.</summary>
    const PointerEvent NoPointer = null!;

    static readonly List<PointerEvent> pointers = [];
    static readonly List<Renderer> hits = [];
    static readonly List<SceneObject> chain = [];
    static int blockCount;

    // ---- What lies where ----

    /// <summary>Fills the list with all elements of the interface at a point of the world, the topmost first.</summary>
    public static void FindAt(Vector2 world, List<Renderer> found)
    {
        found.Clear();
        DrawList.FindPointerTargets(world, found);
    }

    /// <summary>The topmost object of the interface at a point of the world.</summary>
    public static SceneObject? TopAt(Vector2 world)
    {
        FindAt(world, hits);
        return hits.Count == 0 ? null : hits[0].Object;
    }

    /// <summary>The object that would hear a click at a point of the world.</summary>
    public static SceneObject? ClickTargetAt(Vector2 world) => FindHandler<IPointerClick>(TopAt(world));

    // ---- Without a pointer ----

    /// <summary>The object that hears keys.</summary>
    public static SceneObject? Focused { get; private set; }

    public static void Focus(SceneObject? target)
    {
        if (target == Focused) return;
        var before = Focused;
        Focused = target;
        Send<IFocus>(before, NoPointer, static (f, _) => f.OnFocusLost());
        if (target == Focused) Send<IFocus>(target, NoPointer, static (f, _) => f.OnFocus());
    }

    /// <summary>
    /// Presses a control as the enter key does; one that is not interactable does nothing. False when neither the object nor one above it can be pressed.
    /// </summary>
    public static bool Submit(SceneObject target)
    {
        if (FindHandler<ISubmit>(target) is not { } found) return false;
        Send<ISubmit>(found, NoPointer, static (s, _) => s.OnSubmit());
        return true;
    }

    // ---- Off and on ----

    /// <summary>Keeps all events from the interface until the result is disposed. What was pressed is let go without a click.</summary>
    public static IDisposable Block()
    {
        if (blockCount++ == 0)
            foreach (var pointer in pointers) LetGo(pointer);
        return new Blocker();
    }

    public static bool IsBlocked => blockCount > 0;

    // ---- Each frame ----

    /// <summary>A resting mouse is looked at once in this many frames, as something may have moved under it.</summary>
    const int FramesOfRest = 8;

    internal static void Update()
    {
        if (IsBlocked) Input.Cursor = CursorShape.Arrow;
        if (IsBlocked || Camera.Main is not { } camera) return;
        for (int i = 0; i < Input.Pointers.Count; i++) Follow(Input.Pointers[i], camera);
        for (int i = pointers.Count - 1; i >= 0; i--)
            if (!IsThere(pointers[i].Id)) pointers.RemoveAt(i);

        if (Focused == null) return;
        if (!Focused.Exists() || !Focused.IsActive) Focus(null);
        else if (Input.WentDown(Key.Enter)) Submit(Focused);
        else if (Input.WentDown(Key.Escape)) Send<ICancel>(Focused, NoPointer, static (c, _) => c.OnCancel());
    }

    static void Follow(Pointer input, Camera camera)
    {
        bool hasWheel = input.Id == MouseId && Input.Wheel != default;
        bool hasPress = input.IsDown || input.WentUp;
        bool isAtRest = input.Delta == default && !hasPress && !hasWheel;
        if (isAtRest && (input.Id != MouseId || Time.Frame % FramesOfRest != 0)) return;
        var position = camera.ToWorld(input.Position);
        var pointer = FindOrAdd(input.Id, position);
        pointer.Delta = position - pointer.Position;
        pointer.Position = position;
        pointer.Over = TopAt(position);
        Hover(pointer, pointer.Over);
        if (input.Id == MouseId) Input.Cursor = CursorOver(pointer.Over);

        if (input.WentDown) Press(pointer);
        if (input.IsDown || input.WentUp) Drag(pointer, DragThreshold * camera.View.Height / UICanvas.Design.Y);
        if (input.WentUp) Release(pointer);
        if (!hasWheel) return;
        pointer.Wheel = Input.Wheel;
        Send<IPointerWheel>(FindHandler<IPointerWheel>(pointer.Over), pointer, static (h, p) => h.OnPointerWheel(p));
    }

    static void Press(PointerEvent pointer)
    {
        pointer.PressPosition = pointer.Position;
        Focus(FindHandler<IFocus>(pointer.Over));
        pointer.PressTarget = FindHandler<IPointerPress>(pointer.Over);
        pointer.ClickTarget = FindHandler<IPointerClick>(pointer.Over);
        pointer.DragTarget = FindHandler<IPointerDrag>(pointer.Over);
        Send<IPointerDrag>(pointer.DragTarget, pointer, static (h, p) => h.OnDragReady(p));
        Send<IPointerPress>(pointer.PressTarget, pointer, static (h, p) => h.OnPointerDown(p));
    }

    static void Drag(PointerEvent pointer, float threshold)
    {
        if (pointer.DragTarget == null) return;
        if (!pointer.IsDragging)
        {
            if ((pointer.Position - pointer.PressPosition).Length() <= threshold) return;
            pointer.IsDragging = true;
            Send<IPointerDrag>(pointer.DragTarget, pointer, static (h, p) => h.OnDragStart(p));
            if (pointer.PressTarget != pointer.DragTarget) EndPress(pointer);
            if (pointer.ClickTarget != pointer.DragTarget) pointer.ClickTarget = null;
        }
        if (pointer.Delta != default) Send<IPointerDrag>(pointer.DragTarget, pointer, static (h, p) => h.OnDrag(p));
    }

    static void Release(PointerEvent pointer)
    {
        var clicked = pointer.ClickTarget;
        EndPress(pointer);
        if (clicked != null && !pointer.IsDragging && FindHandler<IPointerClick>(pointer.Over) == clicked)
            Send<IPointerClick>(clicked, pointer, static (h, p) => h.OnPointerClick(p));
        if (pointer.IsDragging) Send<IPointerDrop>(FindHandler<IPointerDrop>(pointer.Over), pointer, static (h, p) => h.OnPointerDrop(p));
        LetGo(pointer);
        if (pointer.Id != MouseId) Hover(pointer, null);
    }

    static void EndPress(PointerEvent pointer)
    {
        var pressed = pointer.PressTarget;
        pointer.PressTarget = null;
        Send<IPointerPress>(pressed, pointer, static (h, p) => h.OnPointerUp(p));
    }

    static void LetGo(PointerEvent pointer)
    {
        EndPress(pointer);
        var dragged = pointer.IsDragging ? pointer.DragTarget : null;
        pointer.ClickTarget = pointer.DragTarget = null;
        pointer.IsDragging = false;
        Send<IPointerDrag>(dragged, pointer, static (h, p) => h.OnDragEnd(p));
    }

    internal static void PassDragUp(PointerEvent pointer)
    {
        pointer.DragTarget = FindHandler<IPointerDrag>(pointer.DragTarget?.Parent);
        Send<IPointerDrag>(pointer.DragTarget, pointer, static (h, p) => h.OnDragStart(p));
    }

    /// <summary>Tells the objects that the pointer has left, then those to which it has come. A pointer on an object is also on all its parents.</summary>
    static void Hover(PointerEvent pointer, SceneObject? over)
    {
        if (over == (pointer.Hovered.Count == 0 ? null : pointer.Hovered[0])) return;
        chain.Clear();
        for (var above = over; above != null; above = above.Parent) chain.Add(above);
        var before = pointer.Hovered;
        for (int i = 0; i < before.Count; i++)
            if (!chain.Contains(before[i])) Send<IPointerHover>(before[i], pointer, static (h, p) => h.OnPointerExit(p));
        for (int i = chain.Count - 1; i >= 0; i--)
            if (!before.Contains(chain[i])) Send<IPointerHover>(chain[i], pointer, static (h, p) => h.OnPointerEnter(p));
        before.Clear();
        before.AddRange(chain);
    }

    static CursorShape CursorOver(SceneObject? target)
    {
        for (; target != null; target = target.Parent)
            for (int i = 0; i < target.Components.Count; i++)
                if (target.Components[i] is UIControl { IsOn: true } control) return control.IsUsable ? control.MouseCursor : CursorShape.Arrow;
                else if (target.Components[i] is IPointerClick and Component { IsOn: true }) return CursorShape.Hand;
        return CursorShape.Arrow;
    }

    // ---- Who hears it ----

    static SceneObject? FindHandler<T>(SceneObject? from) where T : class
    {
        for (var target = from; target != null; target = target.Parent)
            foreach (var component in target.Components)
                if (component is T && component.IsOn) return target;
        return null;
    }

    static void Send<T>(SceneObject? target, PointerEvent pointer, Action<T, PointerEvent> call) where T : class
    {
        for (int i = 0; target.Exists() && i < target.Components.Count; i++)
        {
            if (target.Components[i] is not T handler || !target.Components[i].IsOn) continue;
            try { call(handler, pointer); }
            catch (Exception error) { EngineLog.Exception(error, target.ToString()); }
        }
    }

    static PointerEvent FindOrAdd(int id, Vector2 position)
    {
        foreach (var pointer in pointers)
            if (pointer.Id == id) return pointer;
        var added = new PointerEvent(id) { Position = position };
        pointers.Add(added);
        return added;
    }

    static bool IsThere(int id)
    {
        for (int i = 0; i < Input.Pointers.Count; i++)
            if (Input.Pointers[i].Id == id) return true;
        return false;
    }

    [BeforeFirstScene]
    static void Reset()
    {
        pointers.Clear();
        Focused = null;
        blockCount = 0;
    }

    sealed class Blocker : IDisposable
    {
        bool isReleased;

        public void Dispose()
        {
            if (isReleased) return;
            isReleased = true;
            blockCount = Math.Max(0, blockCount - 1); // a new start may have set it to 0
        }
    }
}
