namespace Lumavale.Framework;

/// <summary>One state of a <see cref="StateMachine"/>, and of that machine only. It is active from its enter hook to its exit hook.</summary>
public abstract class BaseState(string name)
{
    StateMachine? stateMachine;

    /// <summary>Raised before the enter hook.</summary>
    public event Action? Entered;

    /// <summary>Raised before the exit hook.</summary>
    public event Action? Exited;

    public string Name { get; } = name;

    public bool StateActive { get; private set; }

    /// <summary>The machine that owns this state.</summary>
    public StateMachine StateMachine => stateMachine ?? throw new InvalidOperationException("State machine has not been set on this state");

    protected virtual void OnEnter(object? payload) { }
    protected virtual void OnUpdate() { }
    protected virtual void OnExit() { }

    internal virtual void SetStateMachine(StateMachine owner)
    {
        if (stateMachine != null)
            throw new InvalidOperationException(
                $"State {Name} has been added to multiple state machines ({stateMachine.Name} and {owner.Name}), this is not allowed");
        stateMachine = owner;
    }

    internal void Enter(object? payload)
    {
        StateActive = true;
        Entered?.Invoke();
        OnEnter(payload);
    }

    internal void Update() => OnUpdate();

    internal void Exit()
    {
        StateActive = false;
        Exited?.Invoke();
        OnExit();
    }
}
