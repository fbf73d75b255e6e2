namespace Lumavale.Utilities;

public enum ToggleMethod { ObjectActive, ComponentEnabled, Interactable }

/// <summary>Something that can be on or off: a scene object, a component, or (with <see cref="ToggleMethod.Interactable"/>) what the player can press.</summary>
public sealed class ToggleTarget
{
    public EngineObject? Target { get; set; }

    /// <summary>Only <see cref="ToggleMethod.Interactable"/> makes a difference.</summary>
    public ToggleMethod ToggleType { get; set; }

    /// <summary>A target that was destroyed is off and stays so.</summary>
    [NotAuthored]
    public bool Enabled
    {
        get => Target.Exists() && Target switch
        {
            SceneObject target => target.ActiveSelf,
            UIControl target when ToggleType == ToggleMethod.Interactable => target.Interactable,
            Component target => target.Enabled,
            _ => false,
        };
        set
        {
            if (!Target.Exists()) return;
            if (Target is SceneObject target) target.SetActive(value);
            else if (Target is UIControl control && ToggleType == ToggleMethod.Interactable) control.Interactable = value;
            else if (Target is Component component) component.Enabled = value;
        }
    }
}
