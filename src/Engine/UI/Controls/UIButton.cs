namespace Lumavale.Engine;

/// <summary>
/// Something to press. <c>OnClick.Invoke()</c> runs its listeners whatever its state; <see cref="UIEvents.Submit"/> presses it as a player could.
/// </summary>
public class UIButton : UIControl, IPointerClick, ISubmit
{
    public EventList OnClick { get; set; } = new();

    public virtual void OnPointerClick(PointerEvent pointer) => Press();

    public virtual void OnSubmit() => Press();

    void Press()
    {
        if (IsUsable) OnClick.Invoke();
    }
}
