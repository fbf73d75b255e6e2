namespace Lumavale.Engine;

/// <summary>A switch that is on or off.</summary>
public class UIToggle : UIControl, IPointerClick, ISubmit
{
    bool isSet;

    public bool Value
    {
        get => isSet;
        set
        {
            if (isSet == value) return;
            bool isComponentOn = IsOn; // showing the change may switch it off
            Show(value);
            if (isComponentOn) OnChanged.Invoke();
        }
    }

    /// <summary>Takes on a value that was set elsewhere, without calling <see cref="OnChanged"/>.</summary>
    public void Show(bool value)
    {
        if (isSet == value) return;
        isSet = value;
        if (!IsOn) return;
        ShowState();
        Animator?.Play(StateName);
    }

    /// <summary>Shown while the switch is on.</summary>
    public SceneObject? Mark { get; set; }

    /// <summary>Plays its state "On" or "Off" with each change.</summary>
    public Animator? Animator { get; set; }

    string StateName => Value ? "On" : "Off";

    /// <summary>Runs after the player or code has changed <see cref="Value"/>, unless the component was off.</summary>
    public EventList OnChanged { get; set; } = new();

    public void OnPointerClick(PointerEvent pointer) => OnSubmit();

    public void OnSubmit()
    {
        if (IsUsable) Value = !Value;
    }

    protected internal override void OnEnable()
    {
        base.OnEnable();
        Animator?.Play(StateName, normalizedTime: 1);
    }

    protected override void ShowState()
    {
        base.ShowState();
        Mark?.SetActive(Value);
    }
}
