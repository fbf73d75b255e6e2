namespace Lumavale.Utilities;

/// <summary>A <see cref="SimpleStateMachine"/> whose states are named by the values of an enum; several values may share a state.</summary>
public class EnumDirectedStateMachine<E>(IReadOnlyDictionary<E, SimpleState> enumValToState) : SimpleStateMachine where E : struct, Enum
{
    public EnumDirectedStateMachine(E initialState, IReadOnlyDictionary<E, SimpleState> enumValToState) : this(enumValToState)
    {
        CurrentEnumState = initialState; // counts even if this value has no state
        ChangeState(initialState, true);
    }

    public E CurrentEnumState { get; private set; }

    /// <summary>A value without a state is logged as an error and changes nothing.</summary>
    public void ChangeState(E newState, bool canTransitionToSelf = false)
    {
        if (EqualityComparer<E>.Default.Equals(CurrentEnumState, newState) && !canTransitionToSelf) return;
        if (enumValToState.TryGetValue(newState, out var state))
        {
            CurrentEnumState = newState;
            ChangeState(state, canTransitionToSelf);
        }
        else EngineLog.Error($"Tried to switch to state [{newState}]. But this state is undefined. Remaining in state [{CurrentEnumState}].");
    }
}
