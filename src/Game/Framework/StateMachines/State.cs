namespace Lumavale.Framework;

/// <summary>A state made of callbacks; each gets the machine that owns the state.</summary>
public sealed class State(
    string name, Action<StateMachine, object?>? onEnter = null, Action<StateMachine>? onUpdate = null, Action<StateMachine>? onExit = null)
    : BaseState(name)
{
    protected override void OnEnter(object? payload) => onEnter?.Invoke(StateMachine, payload);

    protected override void OnUpdate() => onUpdate?.Invoke(StateMachine);

    protected override void OnExit() => onExit?.Invoke(StateMachine);
}
