namespace Lumavale.UI;

/// <summary>Opens and closes its panel with tweens, and moves it while it is open.</summary>
public sealed class UIPanelTweenAnimator : Component, IPanelAnimationHandler
{
    public TweenEntry onOpen = new();
    public TweenEntry onClose = new();
    public TweenEntry onIdle = new();

    TaskCompletionSource<bool>? tweenCompletionSource;

    public bool IsAnimating => onOpen.Tween.IsAnimating || onClose.Tween.IsAnimating || onIdle.Tween.IsAnimating;

    public Task<bool> TurnOn() => Turn(onOpen.Tween, Opened);

    public Task<bool> TurnOff() => Turn(onClose.Tween, Complete);

    Task<bool> Turn(TweenData tween, Action onComplete)
    {
        tweenCompletionSource?.TrySetResult(false);
        var source = new TaskCompletionSource<bool>();
        tweenCompletionSource = source;
        tween.OnComplete -= onComplete;
        tween.OnComplete += onComplete;
        // The tween of the other direction goes on, and can end this request, too.
        tween.Play(Object);
        return source.Task;
    }

    void Opened()
    {
        onIdle.Tween.Play(Object);
        Complete();
    }

    void Complete() => tweenCompletionSource?.TrySetResult(true);
}
