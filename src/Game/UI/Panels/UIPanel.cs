using System.Collections;

namespace Lumavale.UI;

/// <summary>
/// The base of every screen and popup. The <see cref="Lumavale.UI.UIPanelService"/> makes it, shows and hides it by its id; it is "Off", "TurningOn",
/// "On" or "TurningOff". A screen overrides the hooks that it needs.
/// </summary>
[OnePerObject]
public partial class UIPanel : Component, IUIPanel
{
    public const string PanelOffState = "Off", PanelTurningOnState = "TurningOn", PanelOnState = "On", PanelTurningOffState = "TurningOff";

    /// <summary>None: the place of the template below the folder "panels".</summary>
    public PanelID panelId;
    public List<PanelTag> panelTags = [];
    /// <summary>Stays when all panels are hidden, or all but one.</summary>
    public bool ignoreAutoHide;
    public UICanvasSettings? customCanvas;
    public bool useOwnCanvas;
    public int sortingOrder;
    /// <summary>The panel doesn't react to touch while it opens, nor for a moment after. Off: a tap counts at once.</summary>
    public bool disableInputDuringTurnOnTransitions = true;
    /// <summary>The panel doesn't react to touch while it closes.</summary>
    public bool disableInputDuringTurnOffTransitions = true;
    /// <summary>It can be shown before all services have started.</summary>
    public bool initialiseImmediately;

    static readonly (string From, string To, string Name)[] transitions =
    [
        (PanelOffState, PanelTurningOnState, "Turning Panel On"),
        (PanelTurningOnState, PanelOnState, "Panel Turned On"),
        (PanelOnState, PanelTurningOffState, "Panel Turning Off"),
        (PanelOnState, PanelTurningOnState, "Panel Turning On"),
        (PanelTurningOffState, PanelOffState, "Panel Turned Off"),
        (PanelTurningOffState, PanelOnState, "Panel Turning On Fro Being Turned Off"),
        (PanelTurningOffState, PanelTurningOnState, "Panel Turning On From Turning Off"),
        (PanelTurningOnState, PanelTurningOffState, "Panel Immediately Turning Off"),
        (PanelTurningOnState, PanelTurningOnState, "Panel Immediately Turn On Again"),
        (PanelTurningOffState, PanelTurningOffState, "Panel Immediately Turn Off Again"),
        (PanelOnState, PanelOffState, "Immediate Full Turn Off"),
        (PanelOffState, PanelOnState, "Immediate Full Turn On"),
    ];

    StateMachine? panelStateMachine;
    IPanelAnimationHandler? animationHandler;
    UIGroup? panelCanvasGroup;
    TaskCompletionSource<bool>? waitClosedCompletionSource;
    /// <summary>Counts the requests to open and close: a hook may make a new one, and the old one must not go on then.</summary>
    int turns;
    /// <summary>It has begun to open. A panel that closes before that has nothing to animate.</summary>
    bool isInSight;

    public PanelID PanelId => panelId;
    public IReadOnlyList<PanelTag> PanelTags => panelTags;
    public bool IgnoreAutoHide => ignoreAutoHide;
    public UICanvasSettings? CustomCanvas => customCanvas;
    public bool UseOwnCanvas => useOwnCanvas;
    public int SortingOrder => sortingOrder;
    public bool InitialiseImmediately => initialiseImmediately;
    public bool AllowStaggeredInstantiation { get; set; } = true;

    /// <summary>While it is set, requests to show or hide the panel are ignored.</summary>
    [NotAuthored]
    public bool Locked { get; set; }

    /// <summary>Runs with each request to show the panel.</summary>
    public EventList OnPanelShown { get; set; } = new();

    /// <summary>Runs when the panel begins to close.</summary>
    public EventList OnPanelHidden { get; set; } = new();

    /// <summary>Runs when the panel has closed.</summary>
    public EventList OnPanelOff { get; set; } = new();

    /// <summary>None before the panel is shown for the first time.</summary>
    public string? CurrentState => panelStateMachine?.CurrentState?.Name;

    public bool IsPanelClosed => CurrentState is null or PanelOffState;

    public bool IsAnimating => Object.IsActive && CurrentState is PanelTurningOnState or PanelTurningOffState;

    public static UIPanelService UIPanelService => Service.Get<UIPanelService>();

    // ---- Hooks ----

    /// <summary>Runs once, when the panel is ready to be shown.</summary>
    protected virtual void OnInit() { }

    /// <summary>Begins to open; the object is active.</summary>
    protected virtual void OnTurnOn() { }

    /// <summary>Is open.</summary>
    protected virtual void OnShown() { }

    /// <summary>Begins to close.</summary>
    protected virtual void OnTurnOff() { }

    /// <summary>The panel stays in sight until this has ended, and only then closes.</summary>
    protected virtual Task WaitBeforeClosing() => Task.CompletedTask;

    /// <summary>Is closed; the object is no longer active.</summary>
    protected virtual void OnHidden() { }

    /// <summary>Ends each request to show the panel, however far it is by then.</summary>
    protected virtual void OnShowCalled() { }

    /// <summary>Ends each request to hide the panel, even one that had nothing to hide.</summary>
    protected virtual void OnHideCalled() { }

    // ---- Analytics ----

    /// <summary>What analytics calls this screen.</summary>
    protected virtual string ReportedScreenName => PanelId.ToString();

    /// <summary>Tells analytics that a button of this panel was pressed.</summary>
    /// <param name="connectedButtonId">The button that led here.</param>
    /// <param name="includeEventInformation">Analytics adds the live event that is running.</param>
    protected void ReportButton(string buttonId, string? screenType = null, string? connectedButtonId = null, bool includeEventInformation = false) =>
        UIButtonClickedEvent.Fire(this, ReportedScreenName, buttonId, screenType, connectedButtonId, includeEventInformation);

    // ---- Showing and hiding ----

    /// <summary>Called by the panel service, once.</summary>
    public virtual void Init()
    {
        if (disableInputDuringTurnOnTransitions || disableInputDuringTurnOffTransitions) panelCanvasGroup = Object.GetOrAdd<UIGroup>();
        animationHandler = Get<IPanelAnimationHandler>() ?? (Get<Animator>() is { } animator ? new EngineAnimation_PanelAnimationHandler(animator) : null);
        panelStateMachine = new StateMachine(PanelId.ToString())
            .AddState(new State(PanelOffState, (_, _) => Off()))
            .AddState(new State(PanelTurningOnState, (_, _) => TurningOn().Forget(ToString())))
            .AddState(new State(PanelOnState, (_, _) => On()))
            .AddState(new State(PanelTurningOffState, (_, _) => TurningOff().Forget(ToString())));
        foreach (var (from, to, name) in transitions) panelStateMachine.AddTransition(from, to, name: name);
        OnInit();
    }

    /// <summary>Opens the panel, from whatever state; one that is open opens again.</summary>
    public void Show()
    {
        if (Locked) return;
        if (panelStateMachine == null) throw new InvalidOperationException($"{Object.Name} panel has not been initialised yet, try enabling 'initialiseImmediately'");
        panelStateMachine.ChangeState(PanelTurningOnState);
        Run(OnPanelShown.Invoke);
        Run(OnShowCalled);
    }

    /// <summary>Begins to close the panel. Whoever waits for the popup gets the result now.</summary>
    public void Hide(string closeResult = PopupResult_Cancel)
    {
        if (Locked) return;
        if (Object.ActiveSelf && CurrentState is not (PanelTurningOffState or PanelOffState))
        {
            var showing = VisiblePopupSettings;
            panelStateMachine?.ChangeState(PanelTurningOffState);
            Run(OnPanelHidden.Invoke);
            showing.End(closeResult);
        }
        Run(OnHideCalled);
    }

    /// <summary>Completes when the panel has closed; cancelled when somebody else begins to wait for the same.</summary>
    public Task WaitClosed()
    {
        if (IsPanelClosed) return Task.CompletedTask;
        waitClosedCompletionSource?.TrySetCanceled();
        waitClosedCompletionSource = new TaskCompletionSource<bool>();
        return waitClosedCompletionSource.Task;
    }

    public void SetInteractable(bool interactable)
    {
        if (panelCanvasGroup.Exists()) panelCanvasGroup.Interactable = interactable;
    }

    public bool GetInteractable() => !panelCanvasGroup.Exists() || panelCanvasGroup.Interactable;

    public bool HasTag(PanelTag tag) => panelTags.Exists(own => own == tag);

    public bool HasTag(List<PanelTag> tags) => tags.Exists(HasTag);

    async Task TurningOn()
    {
        int turn = ++turns;
        Object.SetActive(true);
        if (disableInputDuringTurnOffTransitions && panelStateMachine!.PreviousState?.Name == PanelTurningOffState) SetInteractable(true);
        if (disableInputDuringTurnOnTransitions) SetInteractable(false);
        Run(OnTurnOn);
        if (turn != turns) return;
        isInSight = true;
        if (await Play(handler => handler.TurnOn())) panelStateMachine!.ChangeState(PanelOnState);
    }

    void On()
    {
        if (disableInputDuringTurnOnTransitions)
        {
            SetInteractable(true);
            PressShield.Hold(this);
        }
        Run(OnShown);
    }

    async Task TurningOff()
    {
        int turn = ++turns;
        if (isInSight) PressShield.Hold(this);
        if (disableInputDuringTurnOffTransitions) SetInteractable(false);
        Run(OnTurnOff);
        if (isInSight && turn == turns) await Guard.RunAsync(WaitBeforeClosing, ToString());
        if (turn != turns) return;
        if (!isInSight || UIPanelService.IsBehindStill || await Play(handler => handler.TurnOff())) panelStateMachine!.ChangeState(PanelOffState);
    }

    void Off()
    {
        isInSight = false;
        SetInteractable(true);
        Object.SetActive(false);
        Run(OnHidden);
        Run(OnPanelOff.Invoke);
        var closed = waitClosedCompletionSource;
        waitClosedCompletionSource = null;
        closed?.TrySetResult(true);
    }

    /// <summary>False when a newer request has taken over. An animation that fails has come to its end.</summary>
    async Task<bool> Play(Func<IPanelAnimationHandler, Task<bool>> animation)
    {
        try { return animationHandler == null || await animation(animationHandler); }
        catch (Exception error)
        {
            EngineLog.Exception(error, ToString());
            return true;
        }
    }

    /// <summary>An error in what others do on the way is logged, and the panel goes on: halfway it would stay on the screen, deaf.</summary>
    void Run(Action hook) => Guard.Run(hook, ToString());

    // ---- What follows ----

    /// <summary>Shows another panel as soon as this one begins to close; returns that panel.</summary>
    public UIPanel ThenShow(PanelID panel, bool push = false) => Then(service => service.Show(panel, push), service => service.GetPanel(panel));

    public UIPanel ThenShow(PanelTag tag, bool push = false) => Then(service => service.Show(tag, push), service => service.GetPanel(tag));

    public UIPanel ThenShow(bool push, List<PanelTag> tags) => Then(service => service.Show(push, tags), service => service.GetPanel(tags));

    /// <summary>Like <see cref="ThenShow(PanelID, bool)"/>, and hides all others.</summary>
    public UIPanel ThenShowOnly(PanelID panel, bool push = false) => Then(service => service.ShowOnly(panel, push), service => service.GetPanel(panel));

    public UIPanel ThenShowOnly(PanelTag tag, bool push = false) => Then(service => service.ShowOnly(tag, push), service => service.GetPanel(tag));

    public UIPanel ThenShowOnly(bool push, List<PanelTag> tags) => Then(service => service.ShowOnly(push, tags), service => service.GetPanel(tags));

    UIPanel Then(Action<UIPanelService> show, Func<UIPanelService, UIPanel> next)
    {
        OnPanelHidden.Add(ShowNext);
        return next(UIPanelService);

        void ShowNext()
        {
            OnPanelHidden.Remove(ShowNext);
            show(UIPanelService);
        }
    }

    /// <summary>Hides the panel when the wait has ended.</summary>
    public UIPanel HideWhen(RoutineWait _waitInstruction) => HideAfter(_waitInstruction ?? throw new ArgumentNullException(nameof(_waitInstruction)));

    public UIPanel HideWhen(IEnumerator _waitRoutine) => HideAfter(_waitRoutine ?? throw new ArgumentNullException(nameof(_waitRoutine)));

    /// <summary>Hides the panel when the task has succeeded; its error is logged, and the panel stays.</summary>
    public UIPanel HideWhen(Task _task)
    {
        if (_task == null) throw new ArgumentNullException(nameof(_task));
        return HideAfter(RoutineWait.Until(() => _task.IsCompleted), _task);
    }

    UIPanel HideAfter(object wait, Task? task = null)
    {
        StartRoutine(HideWhenRoutine());
        return this;

        IEnumerator HideWhenRoutine()
        {
            yield return wait;
            task?.GetAwaiter().GetResult();
            UIPanelService.Hide(PanelId);
        }
    }
}
