namespace Lumavale.Engine;

/// <summary>
/// Something to press. <c>OnClick.Invoke()</c> runs the listeners whatever the button's state. <see cref="UIEvents.Submit"/> presses the button as a
/// player could.
/// </summary>
[OnePerObject]
public class UIButton : UIControl, IPointerClick, ISubmit
{
    public EventList OnClick { get; set; } = new();

    /// <summary>What a click does.</summary>
    [NotPatchable]
    public virtual void Press()
    {
        if (IsUsable) OnClick.Invoke();
    }

    [NotPatchable]
    void IPointerClick.OnPointerClick(PointerEvent pointer) => Press();

    [NotPatchable]
    void ISubmit.OnSubmit() => Press();
}
