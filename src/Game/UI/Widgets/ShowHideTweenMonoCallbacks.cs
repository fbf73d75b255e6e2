namespace Lumavale.UI;

/// <summary>Hides something when the player touches the screen outside a rectangle.</summary>
public sealed class ShowHideTweenMonoCallbacks : Component
{
    /// <summary>Null for the component on this object.</summary>
    public ShowHideTweenAnimator? tweenAnimator;
    public bool runCompleteOnClickOff;
    /// <summary>Null for the component on this object.</summary>
    public UIRect? clickOffTransform;

    protected override void OnUpdate()
    {
        if (runCompleteOnClickOff && TweenMonoCallbacks.IsClickOff(clickOffTransform ?? Object.Rect)) (tweenAnimator ?? Get<ShowHideTweenAnimator>())?.Hide();
    }
}
