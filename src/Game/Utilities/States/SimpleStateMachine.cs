namespace Lumavale.Utilities;

/// <summary>A flat machine without transitions: its owner changes the state as it likes and calls <see cref="Update"/> once a frame.</summary>
public class SimpleStateMachine
{
    public SimpleStateMachine(SimpleState initialState) => ChangeState(initialState);

    /// <summary>A machine that is in no state yet.</summary>
    protected SimpleStateMachine() { }

    public SimpleState? CurrentState { get; private set; }

    public SimpleState? PreviousState { get; private set; }

    /// <summary>Game time in seconds since the last change.</summary>
    public float TimeSpentInCurrentState { get; private set; }

    /// <summary>Leaves the current state and enters the other one; while it leaves, <see cref="CurrentState"/> is the new one already.</summary>
    public void ChangeState(SimpleState? state, bool canTransitionToSelf = true)
    {
        if (!CanTransitionToState(state, canTransitionToSelf)) return;
        PreviousState = CurrentState;
        CurrentState = state;
        TimeSpentInCurrentState = 0;
        PreviousState?.Exit?.Invoke(this);
        CurrentState?.Enter?.Invoke(this);
    }

    public void Update()
    {
        TimeSpentInCurrentState += Time.Delta;
        CurrentState?.Update?.Invoke(this);
    }

    protected bool CanTransitionToState(SimpleState? state, bool canTransitionToSelf = true) => canTransitionToSelf || state != CurrentState;
}
