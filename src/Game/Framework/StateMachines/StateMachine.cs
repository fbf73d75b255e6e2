namespace Lumavale.Framework;

/// <summary>
/// Named states and the transitions between them, ticked once a frame by its owner. A machine is a state itself, so screen flows nest:
/// a nested machine starts when its parent enters it and stops when its parent leaves it. A transition with a condition is taken by the
/// tick in which the condition holds; a change that is asked for by name follows its transition whatever the condition says. Only a
/// nested machine runs the three callbacks; they get its parent. Main thread only.
/// </summary>
public sealed class StateMachine(
    string name, Action<StateMachine, object?>? onEnter = null, Action<StateMachine>? onUpdate = null, Action<StateMachine>? onExit = null)
    : BaseState(name)
{
    readonly OrderedDictionary<string, BaseState> states = [];
    /// <summary>The transitions that <see cref="ChangeState(BaseState, object?, bool)"/> can follow: without an event, and with one.</summary>
    readonly Transitions requested = new(), byEvent = new();
    /// <summary>The transitions with a condition, by the state that they leave. In each list, those with the same target stand together.</summary>
    readonly Dictionary<BaseState, List<Transition>> conditional = [];
    Task polledTransition = Task.CompletedTask;
    LogLevel logLevel;

    /// <summary>Raised after every switch, with the new current state.</summary>
    public event Action<BaseState>? OnStateEntered;

    public BaseState? CurrentState { get; private set; }

    /// <summary>The state that the last switch has left.</summary>
    public BaseState? PreviousState { get; private set; }

    public BaseState? StartState { get; private set; }

    /// <summary>All states, in the order in which they were added.</summary>
    public IReadOnlyCollection<BaseState> States => states.Values;

    /// <summary>The names of the current states from this machine down to the innermost one, such as "HubWorld.MainMenu".</summary>
    public string CurrentStatePath => CurrentState switch
    {
        null => "<None>",
        StateMachine nested => $"{nested.Name}.{nested.CurrentStatePath}",
        _ => CurrentState.Name,
    };

    // ---- Building ----

    public StateMachine AddState(BaseState state)
    {
        if (!states.TryAdd(state.Name, state)) throw new InvalidOperationException($"State machine already contains a state with name: {state.Name}");
        state.SetStateMachine(this);
        return this;
    }

    /// <summary>Adds a state that does some work and then goes on to the next one.</summary>
    public StateMachine AddAsyncState(AsyncState asyncState, BaseState nextState, Action? onTransition = null, string? transitionName = null)
    {
        Require(nextState);
        AddState(asyncState);
        return Continue(asyncState, nextState, onTransition, transitionName);
    }

    public StateMachine AddAsyncState(AsyncState asyncState, string nextState, Action? onTransition = null, string? transitionName = null) =>
        AddAsyncState(asyncState, Find(nextState), onTransition, transitionName);

    /// <summary>Sets the next state for an async state that the machine already has.</summary>
    public StateMachine AddAsyncState(string asyncState, string nextState, Action? onTransition = null, string? transitionName = null)
    {
        if (Find(asyncState) is not AsyncState state) throw new InvalidOperationException($"{asyncState} state is not an AsyncState");
        return Continue(state, Find(nextState), onTransition, transitionName);
    }

    StateMachine Continue(AsyncState state, BaseState next, Action? onTransition, string? transitionName)
    {
        state.SetTransitionOnComplete(next);
        return AddTransition(state, next, null, onTransition, transitionName);
    }

    /// <param name="isEventTriggeredTransition">True when a change by name needs <c>eventTrigger</c> to follow it. A tick needs only its condition.</param>
    public StateMachine AddTransition(
        BaseState from, BaseState to, Func<bool>? condition = null, Action? onTransition = null, string? name = null,
        bool isEventTriggeredTransition = false) =>
        Add(new Transition(from, to, condition, onTransition, OnTransitionAsync: null, name), isEventTriggeredTransition);

    public StateMachine AddTransition(
        string from, string to, Func<bool>? condition = null, Action? onTransition = null, string? name = null,
        bool isEventTriggeredTransition = false) =>
        AddTransition(Find(from), Find(to), condition, onTransition, name, isEventTriggeredTransition);

    /// <summary>Adds a transition with an asynchronous callback. The machine stays in the old state until the callback is done.</summary>
    public StateMachine AddTransition(
        BaseState from, BaseState to, Func<bool>? condition, Func<Task> onTransitionAsync, string? name = null,
        bool isEventTriggeredTransition = false) =>
        Add(new Transition(from, to, condition, OnTransition: null, onTransitionAsync, name), isEventTriggeredTransition);

    public StateMachine AddTransition(
        string from, string to, Func<bool>? condition, Func<Task> onTransitionAsync, string? name = null,
        bool isEventTriggeredTransition = false) =>
        AddTransition(Find(from), Find(to), condition, onTransitionAsync, name, isEventTriggeredTransition);

    /// <summary>Adds a transition from any state, at most one for each target. It comes before all others.</summary>
    /// <param name="isEventTriggeredTransition">True when only a change by name with <c>eventTrigger</c> follows it, and never a tick.</param>
    public StateMachine AddGlobalTransition(
        BaseState to, Func<bool>? condition = null, Action? onTransition = null, string? name = null, bool isEventTriggeredTransition = false)
    {
        Require(to);
        var table = isEventTriggeredTransition ? byEvent : requested;
        if (!table.Global.TryAdd(to, new Transition(From: null, to, condition, onTransition, OnTransitionAsync: null, name)))
            throw new InvalidOperationException($"A global transition has already been defined for state: {to.Name}");
        return this;
    }

    public StateMachine SetStartState(string stateName)
    {
        StartState = Find(stateName);
        return this;
    }

    public void SetLogLevel(LogLevel level, bool recursive = true)
    {
        logLevel = level;
        if (!recursive) return;
        foreach (var state in states.Values) (state as StateMachine)?.SetLogLevel(level);
    }

    StateMachine Add(Transition transition, bool isEventTriggered)
    {
        Require(transition.From!);
        Require(transition.To);
        Append((isEventTriggered ? byEvent : requested).Declared, transition);
        if (transition.Condition != null) Append(conditional, transition);
        return this;
    }

    static void Append(Dictionary<BaseState, List<Transition>> table, Transition transition)
    {
        if (!table.TryGetValue(transition.From!, out var list))
        {
            list = [];
            table[transition.From!] = list;
        }
        int last = list.FindLastIndex(other => other.To == transition.To);
        list.Insert(last < 0 ? list.Count : last + 1, transition);
    }

    BaseState Find(string stateName) => states.GetValueOrDefault(stateName) ?? throw Missing(stateName);

    void Require(BaseState state)
    {
        if (states.GetValueOrDefault(state.Name) != state) throw Missing(state.Name);
    }

    static InvalidOperationException Missing(string stateName) => new($"State machine does not contain state: {stateName}");

    // ---- Running ----

    public void StartStateMachine(object? payload = null)
    {
        if (StartState == null) throw new InvalidOperationException("No start state set on state machine");
        if (logLevel == LogLevel.Verbose) Tell("Start");
        Switch(StartState, payload);
    }

    /// <summary>One tick: the first transition whose condition holds, else the update of the current state.</summary>
    public void UpdateStateMachine()
    {
        if (CurrentState == null || TakeGlobalTransition() || TakeTransition()) return;
        CurrentState.Update();
    }

    /// <summary>
    /// Leaves the current state and enters no other. <see cref="CurrentState"/> stays as it was, so the next start leaves that state a second time.
    /// </summary>
    public void StopStateMachine()
    {
        if (logLevel == LogLevel.Verbose) Tell("Stop");
        CurrentState?.Exit();
    }

    public void ChangeState(string newState, object? payload = null, bool eventTrigger = false) =>
        ChangeState(FindTarget(newState), payload, eventTrigger);

    /// <summary>Follows the transition to the state at once. Throws when there is none, or when its callback is asynchronous.</summary>
    public void ChangeState(BaseState state, object? payload = null, bool eventTrigger = false)
    {
        foreach (var transition in TransitionsTo(state, eventTrigger))
        {
            if (transition.OnTransitionAsync != null)
                throw new InvalidOperationException($"Transition callback from state {CurrentState!.Name} to {state.Name} has an async transition "
                    + "but the non-async 'ChangeState' method was called");
            transition.OnTransition?.Invoke();
        }
        Switch(state, payload);
    }

    public Task ChangeStateAsync(string newState, object? payload = null, bool eventTrigger = false) =>
        ChangeStateAsync(FindTarget(newState), payload, eventTrigger);

    /// <summary>Follows the transition to the state and waits for its callbacks; the switch comes after the last of them.</summary>
    public async Task ChangeStateAsync(BaseState state, object? payload = null, bool eventTrigger = false)
    {
        foreach (var transition in TransitionsTo(state, eventTrigger)) await transition.WaitInvokeOnTransition();
        Switch(state, payload);
    }

    public async Task ReturnToPreviousStateAsync()
    {
        if (PreviousState != null) await ChangeStateAsync(PreviousState);
        else EngineLog.Warning($"FSM {Name}@ Tried returning to the Previous State. However, no Previous State has been assigned.");
    }

    public void ReturnToPreviousState() => ReturnToPreviousStateAsync().Forget(Name);

    /// <summary>True when this machine is in the state. It doesn't look into nested machines.</summary>
    public bool IsInState(string? stateName) => CurrentState?.Name == stateName;

    public bool IsInState(BaseState? state) => CurrentState == state;

    /// <summary>Waits until the state is the current one; looks once a frame.</summary>
    public async Task WaitEnterStateAsync(BaseState state)
    {
        while (CurrentState != state) await Wait.NextFrame();
    }

    protected override void OnEnter(object? payload)
    {
        onEnter?.Invoke(StateMachine, payload);
        StartStateMachine(payload);
    }

    protected override void OnUpdate()
    {
        onUpdate?.Invoke(StateMachine);
        UpdateStateMachine();
    }

    protected override void OnExit()
    {
        onExit?.Invoke(StateMachine);
        StopStateMachine();
    }

    internal override void SetStateMachine(StateMachine owner)
    {
        base.SetStateMachine(owner);
        SetLogLevel(owner.logLevel);
    }

    bool TakeGlobalTransition()
    {
        foreach (var (target, transition) in requested.Global)
        {
            if (target == CurrentState || transition.Condition?.Invoke() != true) continue;
            if (logLevel == LogLevel.Verbose) Tell($"Triggering global transition '{transition.Name}' from condition");
            transition.OnTransition?.Invoke();
            Switch(target, null);
            return true;
        }
        return false;
    }

    /// <summary>Takes the first transition whose condition holds. While the callback of an earlier one still runs, no other is taken.</summary>
    bool TakeTransition()
    {
        if (!conditional.TryGetValue(CurrentState!, out var transitions) || !polledTransition.IsCompleted) return false;
        foreach (var transition in transitions)
        {
            if (!transition.Condition!()) continue;
            if (logLevel == LogLevel.Verbose) Tell($"Triggering transition '{transition.Name}' from condition");
            polledTransition = Follow(transition);
            polledTransition.Forget(Name);
            return true;
        }
        return false;
    }

    async Task Follow(Transition transition)
    {
        await transition.WaitInvokeOnTransition();
        Switch(transition.To, null);
    }

    /// <summary>The transitions from the current state to the given one. The caller runs their callbacks. Throws when a started machine has none.</summary>
    List<Transition> TransitionsTo(BaseState state, bool eventTrigger)
    {
        if (CurrentState == null) return [];
        var table = eventTrigger ? byEvent : requested;
        if (table.Global.TryGetValue(state, out var global))
        {
            if (logLevel == LogLevel.Verbose) Tell($"Change state with global transition '{global.Name}'");
            return [global];
        }
        var declared = table.Declared.GetValueOrDefault(CurrentState)?.FindAll(transition => transition.To == state);
        if (declared is not { Count: > 0 }) throw new InvalidOperationException($"No transition defined for state '{CurrentState.Name}' to '{state.Name}'");
        if (logLevel == LogLevel.Verbose)
            foreach (var transition in declared) Tell($"Change state with transition '{transition.Name}'");
        return declared;
    }

    /// <summary>The one place where states change. Hooks may ask for further changes, which run at once, before the first change has ended.</summary>
    void Switch(BaseState state, object? payload)
    {
        if (logLevel == LogLevel.Verbose) Tell($"Switch from state '{CurrentState?.Name ?? "<None>"}' to '{state.Name}'");
        if (CurrentState is { } left)
        {
            left.Exit();
            PreviousState = left;
        }
        CurrentState = state;
        state.Enter(payload);
        OnStateEntered?.Invoke(CurrentState);
    }

    BaseState FindTarget(string stateName) =>
        states.GetValueOrDefault(stateName) ?? throw new InvalidOperationException($"No state found with name '{stateName}'");

    void Tell(string text) => EngineLog.Info($"FSM {Name}@ {text}");

    sealed class Transitions
    {
        /// <summary>The transitions from one state, by that state.</summary>
        public readonly Dictionary<BaseState, List<Transition>> Declared = [];
        /// <summary>The transitions from any state, by their target.</summary>
        public readonly OrderedDictionary<BaseState, Transition> Global = [];
    }
}
