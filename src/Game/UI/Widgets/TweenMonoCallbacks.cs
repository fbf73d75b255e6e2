namespace Lumavale.UI;

/// <summary>Runs an authored event when a tween has ended, and when the player touches the screen outside a rectangle.</summary>
public sealed class TweenMonoCallbacks : Component
{
    /// <summary>Null for the component on this object.</summary>
    public TweenAnimator? tweenAnimator;
    public bool runCompleteOnDisable;
    public bool runCompleteOnClickOff;
    /// <summary>Null for the component on this object.</summary>
    public UIRect? clickOffTransform;

    public EventList onComplete { get; set; } = new();

    /// <summary>True when a pointer went down outside the rectangle in this frame.</summary>
    internal static bool IsClickOff(UIRect? rectangle)
    {
        if (rectangle == null || Camera.Main is not { } camera) return false;
        foreach (var pointer in Input.Pointers)
            if (pointer.WentDown) return !rectangle.ContainsWorldPoint(camera.ToWorld(pointer.Position));
        return false;
    }

    protected override void OnCreate()
    {
        tweenAnimator ??= Get<TweenAnimator>();
        if (tweenAnimator != null) tweenAnimator.Tween.Tween.OnComplete += onComplete.Invoke;
    }

    protected override void OnDestroy()
    {
        if (tweenAnimator != null) tweenAnimator.Tween.Tween.OnComplete -= onComplete.Invoke;
    }

    protected override void OnDisable()
    {
        if (runCompleteOnDisable) onComplete.Invoke();
    }

    protected override void OnUpdate()
    {
        if (runCompleteOnClickOff && IsClickOff(clickOffTransform ?? Object.Rect)) onComplete.Invoke();
    }
}
