namespace Lumavale.Match3.View;

/// <summary>Lets an unattended game press the button at this object or above it.</summary>
public class AIAutoPressButton : Component
{
    /// <summary>The components that are on. The one that came last is tried first.</summary>
    internal static readonly List<AIAutoPressButton> activeButtons = new(10);

    /// <summary>The modes in which the button is pressed. With <c>Default</c> it is pressed when no button with the wanted mode could be.</summary>
    public AutoplayModes AutoplayModes { get; set; }

    /// <summary>The button to press. Null takes the one at this object, or the nearest above it.</summary>
    public UIButton? Button { get; set; }

    /// <summary>Presses the button. Returns false when there is none, or when a finger couldn't press it now.</summary>
    [NotPatchable]
    public virtual bool TryActivate() => (Button ??= Object.GetAbove<UIButton>()) is { } button && AutoplayExtensions.TryPressButton(button);

    protected override void OnEnable() => activeButtons.Insert(0, this);

    protected override void OnDisable() => activeButtons.Remove(this);
}
