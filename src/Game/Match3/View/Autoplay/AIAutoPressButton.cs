namespace Lumavale.Match3.View;

/// <summary>Lets an unattended game press the button at this object or above it.</summary>
public class AIAutoPressButton : Component
{
    /// <summary>Those that are on; what has come last is tried first.</summary>
    internal static readonly List<AIAutoPressButton> activeButtons = new(10);

    /// <summary>Default: pressed when nothing with the wanted mode could be.</summary>
    public AutoplayModes AutoplayModes { get; set; }

    /// <summary>None: the nearest one.</summary>
    public UIButton? Button { get; set; }

    /// <summary>False when there was nothing to press, or a finger couldn't press it now.</summary>
    [NotPatchable]
    public virtual bool TryActivate() => (Button ??= Object.GetAbove<UIButton>()) is { } button && AutoplayExtensions.TryPressButton(button);

    protected override void OnEnable() => activeButtons.Insert(0, this);

    protected override void OnDisable() => activeButtons.Remove(this);
}
