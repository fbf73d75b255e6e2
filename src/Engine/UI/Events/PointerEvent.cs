using System.Numerics;

namespace Lumavale.Engine;

/// <summary>A pointer as the interface sees it. One object serves a pointer for as long as it is there: don't keep it.</summary>
public sealed class PointerEvent
{
    internal readonly List<SceneObject> Hovered = [];
    internal SceneObject? PressTarget, ClickTarget, DragTarget;

    internal PointerEvent(int id) => Id = id;

    /// <summary>0 for the mouse.</summary>
    public int Id { get; }

    /// <summary>In the world; <see cref="SceneObject.ToLocal"/> leads from there to an object.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last frame, in the world.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where it was pressed, in the world.</summary>
    public Vector2 PressPosition { get; internal set; }

    public Vector2 Wheel { get; internal set; }

    /// <summary>The topmost object under the pointer.</summary>
    public SceneObject? Over { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>For a press that is heard here: nobody else hears of it or its end, not even who asks <see cref="Input"/>.</summary>
    public void Swallow()
    {
        (PressTarget, ClickTarget, DragTarget) = (null, null, null);
        Input.Find(Id).ForgetPress();
    }

    /// <summary>For a drag that has just begun and is not wanted here: the next object above that hears drags has it from now on.</summary>
    public void PassDragUp() => UIEvents.PassDragUp(this);
}
