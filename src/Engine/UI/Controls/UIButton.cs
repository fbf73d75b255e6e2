namespace Lumavale.Engine;

/// <summary>
/// Something to press. <c>OnClick.Invoke()</c> runs its listeners whatever its state; <see cref="UIEvents.Submit"/> presses it as a player could.
/// </summary>
[OnePerObject]
public class UIButton : UIControl, IPointerClick, ISubmit
{
    public EventList OnClick { get; set; } = new();

    /// <summary>What a click does.</summary>
    [NotPatchable]
    public virtual void Press()
    {
        if (IsUsable) Click();
    }

    /// <summary>A button that does nothing leaves it to the one around it, or to its screen.</summary>
    protected void Click()
    {
        if (!OnClick.IsEmpty) OnClick.Invoke();
        else if (Object.Parent?.GetAbove<UIButton>() is { } outer)
        {
            IScreen.Report(Object, $"It does nothing, so what {outer.Object.Name} does is done");
            if (outer.IsUsable) outer.Click();
        }
        else if (Object.GetAbove<IScreen>() is { WayOn: { } wayOn })
        {
            IScreen.Report(Object, $"It does nothing, so {wayOn.Method} is called");
            wayOn.Invoke();
        }
    }

    [NotPatchable]
    void IPointerClick.OnPointerClick(PointerEvent pointer) => Press();

    [NotPatchable]
    void ISubmit.OnSubmit() => Press();
}
