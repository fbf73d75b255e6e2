namespace Lumavale.Utilities;

/// <summary>In a state of an animator: <c>&lt;CallbackOnLeave Name="Gone"/&gt;</c> runs a callback of the object's <see cref="AnimatorCallback"/> when the state is left.</summary>
public sealed class CallbackOnLeaveStep : AnimatorStep
{
    Animator? animator;

    /// <summary>Empty for the callback without a name.</summary>
    public string Name { get; set; } = "";

    protected override void Bind(Animator animator) => this.animator = animator;

    protected override void OnLeave()
    {
        if (animator?.Get<AnimatorCallback>() is not { } callbacks) EngineLog.Error("Failed to find animator callback!");
        else if (Name == "") callbacks.RunCallback();
        else callbacks.RunNamedCallback(Name);
    }
}
