namespace Lumavale.Framework;

/// <summary>
/// A state that starts some work when it is entered, and moves on by itself at the first tick after the work is done. Work that fails is logged and never
/// counts as done, so it must change the state itself. Leaving the state doesn't cancel the work.
/// </summary>
public class AsyncState(string name, Func<Task> onEnterAsync) : BaseState(name)
{
    BaseState? transitionOnComplete;
    bool isComplete;

    /// <summary>The work that began when the state was last entered.</summary>
    public Task OnEnterAsyncTask { get; private set; } = Task.CompletedTask;

    /// <summary>Sets where to go when the work is done; the machine needs a transition to that state.</summary>
    public void SetTransitionOnComplete(BaseState? transitionState) => transitionOnComplete = transitionState;

    protected override void OnEnter(object? payload)
    {
        isComplete = false;
        Work().Forget(Name);
    }

    protected override void OnUpdate()
    {
        if (isComplete && transitionOnComplete != null) StateMachine.ChangeState(transitionOnComplete);
    }

    async Task Work()
    {
        OnEnterAsyncTask = onEnterAsync();
        await OnEnterAsyncTask;
        isComplete = true;
    }
}
