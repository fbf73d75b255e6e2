using System.Numerics;

namespace Lumavale.Engine;

/// <summary>A pointer as the interface sees it. Don't keep it: the same object is used in each frame, with new values.</summary>
public sealed class PointerEvent
{
    internal readonly List<SceneObject> Hovered = [];
    internal SceneObject? PressTarget, ClickTarget, DragTarget;

    internal PointerEvent(int id) => Id = id;

    /// <summary>0 for the mouse.</summary>
    public int Id { get; }

    /// <summary>A place in the world; <see cref="SceneObject.ToLocal"/> converts it to an object's coordinates.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Movement since the last frame, in the world.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The place in the world where the pointer was pressed.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>The last turn of the wheel; up and right are positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Called by whoever handles a press, to keep it and its end from everybody else, also from those who ask <see cref="Input"/>.</summary>
    public void Swallow()
    {
        PressTarget = ClickTarget = DragTarget = null;
        Input.FindOrAdd(Id).ForgetPress();
    }

    /// <summary>Hands a drag that has just begun, and is not wanted here, to the next object above that takes drags.</summary>
    public void PassDragUp() => UIEvents.PassDragUp(this);
}
