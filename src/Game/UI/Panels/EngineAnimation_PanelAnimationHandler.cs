namespace Lumavale.UI;

/// <summary>
/// Opens and closes a panel with its animator. The parameter "Enabled" is true to open and false to close. The request is done when any state ends.
/// </summary>
public sealed class EngineAnimation_PanelAnimationHandler : IPanelAnimationHandler
{
    /// <summary>Seconds before the end of a state at which its animation already counts as played.</summary>
    const float Early = .05f;

    static readonly int EnabledPropId = Animator.Hash("Enabled");

    readonly Animator panelAnimator;
    TaskCompletionSource<bool>? currentCompletionSource;

    public EngineAnimation_PanelAnimationHandler(Animator animator)
    {
        panelAnimator = animator;
        if (animator.States.Count == 0) throw new InvalidOperationException($"{animator.Object.Name} animator is missing an animator controller");
        foreach (var state in animator.States) state.Call(Math.Max(0, state.Length - Early), ClipFinished);
    }

    public Task<bool> TurnOn() => Turn(true);

    public Task<bool> TurnOff() => Turn(false);

    Task<bool> Turn(bool on)
    {
        panelAnimator.SetBool(EnabledPropId, on);
        currentCompletionSource?.TrySetResult(false);
        var source = new TaskCompletionSource<bool>();
        currentCompletionSource = source;
        if (!panelAnimator.Enabled || (!panelAnimator.IsAboutToChange && IsAtRest)) source.TrySetResult(true);
        return source.Task;
    }

    /// <summary>True when the current state loops, or has ended and no other follows. Then there is nothing to wait for.</summary>
    bool IsAtRest
    {
        get
        {
            if (panelAnimator.CurrentState is not { } state) return false;
            bool hasEnded = panelAnimator.NormalizedTime * state.Length >= state.Length - Early;
            return state.Loops || (state.Then == null && hasEnded);
        }
    }

    void ClipFinished()
    {
        var source = currentCompletionSource;
        currentCompletionSource = null;
        source?.TrySetResult(true);
    }
}
