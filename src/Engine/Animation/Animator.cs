using System.Collections.Concurrent;

namespace Lumavale.Engine;

/// <summary>
/// Moves its object and those below it through states. The first state runs from the start; others begin when their condition starts to hold:
/// <code>
/// &lt;Animator&gt;
///   &lt;State Name="Idle" Length="3" Loops="true"&gt; &lt;Breathe On="#Box"/&gt; &lt;/State&gt;
///   &lt;State Name="Tap" When="Tapped" Then="Idle"&gt; &lt;Wobble On="#Box"/&gt; &lt;Hop On="#Lid" At=".05"/&gt; &lt;/State&gt;
///   &lt;State Name="Open" When="Opened"&gt; &lt;FlyOff On="#Lid"/&gt; &lt;Call At=".1" Do="#.ThrowConfetti"/&gt; &lt;/State&gt;
/// &lt;/Animator&gt;
/// </code>
/// What a state has moved away, hidden or set stays so in the states that follow, until one of them changes it. Switching the object off puts everything
/// back and forgets all parameters; switching off the animator alone leaves its objects where they are, free to be moved.
/// A state replaces an earlier one of the same name, such as one that comes from a template.
/// </summary>
public sealed class Animator : Component
{
    /// <summary>Seconds in which the pose of an interrupted state is blended out, so that nothing jumps.</summary>
    const float BlendTime = .08f;

    static readonly ConcurrentDictionary<int, string> names = new();

    readonly Dictionary<int, float> parameters = [];
    readonly HashSet<int> triggers = [];
    readonly List<AnimatedObject> objects = [];
    readonly List<AnimatorState> boundStates = [];
    readonly List<AnimatorStep> changers = [];
    double time; // a loop can run for days, and a float would then be too coarse to add a frame's time
    float blend;
    int round, nextStep;
    /// <summary>Grows whenever a state begins or everything is cleared. A step may do either while the steps are passed.</summary>
    int entries;
    bool isStill;

    [Items]
    public List<AnimatorState> States { get; set; } = [];

    public float Speed { get; set; } = 1;

    /// <summary>True to run in real time, whatever <see cref="Time.Scale"/> is.</summary>
    public bool Unscaled { get; set; }

    /// <summary>False when nothing runs before the first <see cref="Play(int, float)"/>.</summary>
    public bool PlaysAtStart { get; set; } = true;

    // ---- Names ----

    /// <summary>The number that stands for the name of a state or parameter.</summary>
    public static int Hash(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        names.TryAdd((int)hash, name);
        return (int)hash;
    }

    /// <summary>The name behind a <see cref="Hash"/>, for messages.</summary>
    public static string NameOf(int hash) => names.GetValueOrDefault(hash, $"#{hash}");

    // ---- Parameters ----

    public void SetBool(int parameter, bool value) => SetFloat(parameter, value ? 1 : 0);
    public void SetInteger(int parameter, int value) => SetFloat(parameter, value);
    public void SetFloat(int parameter, float value) => parameters[parameter] = value;

    /// <summary>Sets the parameter until a state has begun because of it.</summary>
    public void SetTrigger(int parameter)
    {
        triggers.Add(parameter);
        parameters[parameter] = 1;
    }

    /// <returns>False when the trigger was not set.</returns>
    public bool ResetTrigger(int parameter)
    {
        if (!triggers.Remove(parameter)) return false;
        parameters[parameter] = 0;
        return true;
    }

    /// <summary>True while the trigger is set and has not begun a state.</summary>
    public bool IsPending(int trigger) => triggers.Contains(trigger);

    public bool GetBool(int parameter) => GetFloat(parameter) != 0;
    public float GetFloat(int parameter) => parameters.GetValueOrDefault(parameter);

    public void SetBool(string parameter, bool value) => SetBool(Hash(parameter), value);
    public void SetInteger(string parameter, int value) => SetInteger(Hash(parameter), value);
    public void SetFloat(string parameter, float value) => SetFloat(Hash(parameter), value);
    public void SetTrigger(string parameter) => SetTrigger(Hash(parameter));

    // ---- States ----

    /// <summary>Null before the first state begins.</summary>
    public AnimatorState? CurrentState { get; private set; }

    /// <summary>Hash of the current state's name; 0 when there is no current state.</summary>
    public int StateHash => CurrentState?.Hash ?? 0;

    /// <summary>
    /// Time since the current state began, as a multiple of its length: 1 at its first end, then growing on, whether it loops or holds. Always 1 for a state
    /// without length.
    /// </summary>
    public float NormalizedTime =>
        CurrentState == null ? 0
        : CurrentState.Length <= 0 ? 1
        : (float)(time / CurrentState.Length);

    /// <summary>True while the current state loops or has not reached its end.</summary>
    public bool IsPlaying
    {
        get
        {
            if (!IsOn || CurrentState == null) return false;
            return CurrentState.Loops || NormalizedTime < 1;
        }
    }

    /// <summary>The state that the present parameters will begin; the current state when they begin none.</summary>
    public AnimatorState? NextState => FindNext() ?? CurrentState;

    /// <summary>True when the present parameters will begin a state, even if it is the current one again.</summary>
    public bool IsAboutToChange => FindNext() != null;

    public AnimatorState? Find(int state)
    {
        Bind();
        foreach (var candidate in boundStates)
            if (candidate.Hash == state) return candidate;
        return null;
    }

    public AnimatorState? Find(string state) => Find(Hash(state));

    /// <summary>
    /// Jumps to a state at once. It starts at <paramref name="normalizedTime"/>, a share of its length; steps before that moment are not called. A condition
    /// that holds already begins no other state afterwards, unless one of its triggers is set.
    /// </summary>
    public void Play(int state, float normalizedTime = 0)
    {
        if (Find(state) is not { } found)
        {
            EngineLog.Error($"{this} has no state \"{NameOf(state)}\"");
            return;
        }
        foreach (var other in boundStates)
            if (other.When is { } when && when.Holds(this) && !when.HasTrigger(this)) other.IsArmed = false;
        Enter(found, normalizedTime * found.Length, blends: false);
        ShowNow();
    }

    public void Play(string state, float normalizedTime = 0) => Play(Hash(state), normalizedTime);

    /// <summary>Plays the first state from its start.</summary>
    public void Play()
    {
        if (States.Count > 0) Play(States[0].Hash);
    }

    /// <summary>Puts everything back, forgets all parameters and starts with the first state.</summary>
    public void Rebind()
    {
        Clear();
        if (Object.IsActive) Begin();
    }

    /// <summary>
    /// Moves on by a time, as each frame does. A state that has reached its end is left one call later, so that code that waits for the end sees it.
    /// </summary>
    public void Advance(float seconds)
    {
        var next = FindNext();
        if (next != null) Begin(next);
        else if (CurrentState is { Loops: false, Then: { } then } && time >= CurrentState.Length)
            Enter(Find(then) ?? throw new InvalidOperationException($"{this} has no state \"{then}\""), 0, blends: true);
        else if (CurrentState != null)
        {
            time += seconds * Speed;
            blend = Math.Max(0, blend - seconds / BlendTime);
        }
        if (CurrentState != null && PassSteps() && !isStill) ShowNow();
    }

    // ---- Hooks ----

    protected internal override void OnEnable()
    {
        if (CurrentState == null && PlaysAtStart) Begin();
    }

    protected internal override void OnAnimate() => Advance(Unscaled ? Time.UnscaledDelta : Time.Delta);

    protected internal override void OnDisable()
    {
        if (!Object.IsActive) Clear();
    }

    // ---- Running ----

    /// <summary>The <see cref="AnimatedObject"/> of <paramref name="target"/>, made at the first call.</summary>
    internal AnimatedObject Animate(SceneObject target)
    {
        var found = objects.Find(o => o.Target == target);
        if (found != null) return found;
        found = new AnimatedObject(target);
        objects.Add(found);
        return found;
    }

    /// <summary>
    /// Notes that a step has changed something. <see cref="Forget"/> undoes the changes, the latest first, so that the oldest values come back.
    /// </summary>
    internal void NoteChange(AnimatorStep step)
    {
        if (!changers.Contains(step)) changers.Add(step);
    }

    void Bind()
    {
        if (boundStates.Count > 0) return;
        foreach (var state in States)
        {
            int same = boundStates.FindIndex(s => s.Name == state.Name);
            if (same < 0) boundStates.Add(state);
            else boundStates[same] = state;
        }
        foreach (var state in boundStates)
        {
            state.Steps = [.. state.Steps.OrderBy(s => s.At)];
            foreach (var step in state.Steps) step.Bind(this);
        }
        Arm();
    }

    /// <summary>A condition that holds before any parameter is set begins its state only after it has ceased to hold.</summary>
    void Arm()
    {
        foreach (var state in boundStates) state.IsArmed = state.When?.Holds(null) == false;
    }

    void Begin()
    {
        Bind();
        if (boundStates.Count == 0) return;
        Enter(boundStates[0], 0, blends: false);
        ShowNow();
    }

    /// <summary>Begins a state because its condition holds.</summary>
    void Begin(AnimatorState state)
    {
        state.IsArmed = state.When!.Value.TakeTriggers(this); // a trigger that is set again at once begins the state again
        Enter(state, 0, blends: true);
    }

    /// <summary>Finds the state that the parameters begin now, and arms those whose conditions don't hold.</summary>
    AnimatorState? FindNext()
    {
        AnimatorState? found = null;
        bool waits = CurrentState is { PlaysOut: true, Loops: false } && time < CurrentState.Length;
        foreach (var state in boundStates)
        {
            if (state.When is not { } when) continue;
            if (!when.Holds(this)) state.IsArmed = true;
            else if (found == null && !waits && CanBeginNow(state)) found = state;
        }
        return found;
    }

    /// <summary>True when the state is armed and may interrupt the current one.</summary>
    bool CanBeginNow(AnimatorState state)
    {
        if (!state.IsArmed) return false;
        if (state.From.Length == 0) return true;
        return CurrentState != null && state.From.Contains(CurrentState.Name);
    }

    void Enter(AnimatorState state, float at, bool blends)
    {
        entries++;
        if (CurrentState != null)
        {
            // A state that is left early leaves everything as at its end, so that the next state always looks the same.
            ShowAt(CurrentState.Length);
            foreach (var target in objects) target.Leave();
            foreach (var step in CurrentState.Steps) step.OnLeave();
        }
        if (state.FromRest) Forget();
        if (state is { RandomStart: true, Loops: true } && at == 0) at = Chance.Value * state.Length;
        CurrentState = state;
        time = at;
        round = state.Length > 0 && state.Loops ? (int)(at / state.Length) : 0;
        blend = blends ? 1 : 0;
        isStill = false;
        nextStep = 0;
        while (nextStep < state.Steps.Count && state.Steps[nextStep].At < TimeInRound) nextStep++;
    }

    double TimeInRound => time - (double)round * CurrentState!.Length;

    /// <summary>Runs the steps whose time has come. False when one of them has changed the state.</summary>
    bool PassSteps()
    {
        int entry = entries;
        var state = CurrentState!;
        while (true)
        {
            double inRound = TimeInRound;
            while (nextStep < state.Steps.Count && state.Steps[nextStep].At <= inRound)
            {
                state.Steps[nextStep++].Pass();
                if (entry != entries) return false;
            }
            if (!state.Loops || state.Length <= 0 || inRound < state.Length) return true;
            round++;
            nextStep = 0;
        }
    }

    void ShowNow()
    {
        ShowAt((float)TimeInRound);
        foreach (var target in objects) target.Show(blend * blend * (3 - 2 * blend));
        bool isAtEnd = !CurrentState!.Loops && time >= CurrentState.Length;
        isStill = blend <= 0 && (CurrentState.Steps.Count == 0 || isAtEnd);
    }

    void ShowAt(float stateTime)
    {
        foreach (var target in objects) target.BeginPose();
        foreach (var step in CurrentState!.Steps) step.Show(stateTime);
    }

    void Forget()
    {
        foreach (var target in objects) target.ForgetLeft();
        for (int i = changers.Count - 1; i >= 0; i--) changers[i].Reset();
        changers.Clear();
        // What is left are steps without lasting changes, such as sounds that loop.
        foreach (var state in boundStates)
            foreach (var step in state.Steps) step.Reset();
    }

    void Clear()
    {
        entries++;
        Forget();
        foreach (var target in objects) target.Reset();
        CurrentState = null;
        time = 0;
        blend = 0;
        parameters.Clear();
        triggers.Clear();
        Arm();
    }
}
