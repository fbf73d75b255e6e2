namespace Lumavale.Framework;

/// <summary>
/// Collects what every feature adds to the root state machine. Names are looked up by <see cref="Construct"/> only, so a feature may
/// name states that another one adds later.
/// </summary>
public sealed class StateMachineConstructor
{
    readonly OrderedDictionary<string, BaseState> states = [];
    readonly List<Action<StateMachine>> transitions = [];
    string? startState;

    public StateMachineConstructor AddState(BaseState state)
    {
        if (!states.TryAdd(state.Name, state)) throw new InvalidOperationException($"State machine already contains a state with name: {state.Name}");
        return this;
    }

    /// <param name="condition">With null, only <c>ChangeState</c> takes the transition.</param>
    /// <param name="name">For the log.</param>
    public StateMachineConstructor AddTransition(
        string from, string to, Func<bool>? condition = null, Action? onTransition = null, string? name = null)
    {
        transitions.Add(machine => machine.AddTransition(from, to, condition, onTransition, name));
        return this;
    }

    public StateMachineConstructor AddTransition(string from, string to, Func<bool>? condition, Func<Task> onTransitionAsync, string? name = null)
    {
        transitions.Add(machine => machine.AddTransition(from, to, condition, onTransitionAsync, name));
        return this;
    }

    /// <summary>Sets the start state. When several features do so, the last one counts.</summary>
    public StateMachineConstructor SetStartState(string stateName)
    {
        startState = stateName;
        return this;
    }

    /// <summary>Makes a machine with all that was collected; it isn't started. Call this only once, because a state belongs to one machine.</summary>
    public StateMachine Construct(
        string name, Action<StateMachine, object?>? onEnter = null, Action<StateMachine>? onUpdate = null, Action<StateMachine>? onExit = null)
    {
        var machine = new StateMachine(name, onEnter, onUpdate, onExit);
        foreach (var state in states.Values) machine.AddState(state);
        foreach (var add in transitions) add(machine);
        if (startState != null) machine.SetStartState(startState);
        return machine;
    }
}
