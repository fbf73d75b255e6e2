using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Shows the entries of a list one after another: each fades in while its first child slides to its place. Every entry needs a <see cref="UIGroup"/>.
/// </summary>
public sealed class LayoutGroupFlyInAnimator : Component
{
    /// <summary>Its children are the entries.</summary>
    public required SceneObject layoutGroup;
    public float moveAmount = 400;
    /// <summary>True to slide in from the right; false from below.</summary>
    public bool flyInFromSide;
    public float tweenDelay = .1f;
    public float moveDuration = .4f;
    public Easing moveEasing = Ease.OutBack;
    public float fadeDuration = .1f;
    public Easing fadeEasing = Ease.OutQuad;

    Tween sequence;

    /// <param name="_doInstantly">True to have everything in its place in the next frame.</param>
    public void FlyIn(bool _doInstantly = false)
    {
        sequence.Kill();
        sequence = Tweens.Sequence();
        var away = flyInFromSide ? new Vector2(moveAmount, 0) : new Vector2(0, -moveAmount);
        float start = 0;
        foreach (var entry in layoutGroup.Children)
        {
            var group = entry.Get<UIGroup>()!;
            var part = entry.Child(0);
            group.Opacity = 0;
            part.LocalPosition = away;
            if (!entry.IsActive) continue; // switched on later, it stays unseen until the next call
            sequence.Insert(start, part.LocalMoveTo(Vector2.Zero, _doInstantly ? 0 : moveDuration).Eased(moveEasing));
            sequence.Insert(start, group.FadeTo(1, _doInstantly ? 0 : fadeDuration).Eased(fadeEasing));
            if (!_doInstantly) start += tweenDelay;
        }
    }

    protected override void OnEnable() => FlyInBeforeSeen().Forget(ToString());

    /// <summary>Waits until the end of the frame, because the list may still be filled in it.</summary>
    async Task FlyInBeforeSeen()
    {
        await Wait.At(FramePoint.AfterLateUpdate);
        if (IsOn) FlyIn();
    }
}
