namespace Lumavale.UI;

/// <summary>Hides something when the player touches anything beside a rectangle.</summary>
public sealed class ShowHideTweenMonoCallbacks : Component
{
    /// <summary>None: that of its own object.</summary>
    public ShowHideTweenAnimator? tweenAnimator;
    public bool runCompleteOnClickOff;
    /// <summary>None: that of its own object.</summary>
    public UIRect? clickOffTransform;

    protected override void OnUpdate()
    {
        if (runCompleteOnClickOff && TweenMonoCallbacks.IsClickOff(clickOffTransform ?? Object.Rect)) (tweenAnimator ?? Get<ShowHideTweenAnimator>())?.Hide();
    }
}
