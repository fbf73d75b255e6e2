namespace Lumavale.Framework;

/// <summary>A way from one state to another, or from any state when <see cref="From"/> is null. It has at most one of the two callbacks.</summary>
public readonly record struct Transition(
    BaseState? From, BaseState To, Func<bool>? Condition, Action? OnTransition, Func<Task>? OnTransitionAsync, string? Name)
{
    /// <summary>Runs whichever callback there is, and waits until it is done.</summary>
    public Task WaitInvokeOnTransition()
    {
        OnTransition?.Invoke();
        return OnTransitionAsync?.Invoke() ?? Task.CompletedTask;
    }

    public override string ToString() =>
        $"{(From == null ? "" : From.Name + " ")}-> {To.Name}{(string.IsNullOrEmpty(Name) ? "" : $" ({Name})")}";
}
