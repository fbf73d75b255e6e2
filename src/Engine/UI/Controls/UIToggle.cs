namespace Lumavale.Engine;

/// <summary>A switch that is on or off.</summary>
public class UIToggle : UIControl, IPointerClick, ISubmit
{
    public bool Value
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (!IsOn) return;
            ShowState();
            OnChanged.Invoke();
        }
    }

    /// <summary>Shown while the switch is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Shown while the switch is off.</summary>
    public SceneObject? OffMark { get; set; }

    /// <summary>Runs after each change, by the player or by code.</summary>
    public EventList OnChanged { get; set; } = new();

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (IsUsable) Value = !Value;
    }

    protected override void ShowState()
    {
        base.ShowState();
        Mark?.SetActive(Value);
        OffMark?.SetActive(!Value);
    }
}
