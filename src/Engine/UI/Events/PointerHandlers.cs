namespace Lumavale.Engine;

// The events of pointers that a component can hear. An event goes to the object under the pointer, or to the nearest one above it that has a component for
// this kind of event. All such components of that object hear it. Only hovering is heard by every object above, too.

/// <summary>Hears pointers come to its object, or to anything below it, and leave.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerEvent pointer);
    void OnPointerExit(PointerEvent pointer);
}

/// <summary>Hears a press and its end, wherever the pointer is by then. A press also ends when another object takes it as a drag.</summary>
public interface IPointerPress
{
    void OnPointerDown(PointerEvent pointer);
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>Hears a press that ends on the same object and was no drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

/// <summary>Hears a press that moves, once it is far enough from its start.</summary>
public interface IPointerDrag
{
    /// <summary>Called at the press, before anybody knows whether a drag follows.</summary>
    void OnDragReady(PointerEvent pointer) { }

    void OnDragStart(PointerEvent pointer);
    void OnDrag(PointerEvent pointer);
    void OnDragEnd(PointerEvent pointer);
}

/// <summary>Hears a drag of anything that ends on its object, before the dragged object hears of that end.</summary>
public interface IPointerDrop
{
    void OnPointerDrop(PointerEvent pointer);
}

/// <summary>Hears the wheel.</summary>
public interface IPointerWheel
{
    void OnPointerWheel(PointerEvent pointer);
}

/// <summary>Takes the focus when it is pressed, and hears when it has it and loses it.</summary>
public interface IFocus
{
    void OnFocus();
    void OnFocusLost();
}

/// <summary>Is pressed without a pointer: by the enter key while it has the focus, or by <see cref="UIEvents.Submit"/>.</summary>
public interface ISubmit
{
    void OnSubmit();
}

/// <summary>Hears the back key while it has the focus.</summary>
public interface ICancel
{
    void OnCancel();
}
