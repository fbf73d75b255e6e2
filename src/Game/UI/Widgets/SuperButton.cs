using System.Collections;
using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// A button that answers a press with a short animation. <c>OnClick</c> runs at its start; more calls can be bound to its start and its end. While one such
/// button moves, and for a moment after, none of them can be pressed, so that a double tap counts only once.
/// </summary>
public class SuperButton : UIButton
{
    static readonly Vector2 up = new(0, 1), right = new(1, 0);
    static double cooldownEndTime;

    public enum UpdateMethods { Normal, Unscaled }

    public enum AnimationTypes { None, Scale, MoveUpDown, MoveLeftRight }

    public enum DisableTypes { None, CanvasGroupAlpha, HierarchySwap }

    public UpdateMethods updateMethod;
    /// <summary>Null for the button itself.</summary>
    public UIRect? transformToAnimate;
    public AnimationTypes animationType = AnimationTypes.Scale;
    public Curve animCurveScale = new([new(0, 1, 1, 1), new(.1f, 1.2f), new(1, 1, -.5f, -.5f)]);
    public Curve animCurveMove = new([new(0, 0, 1, 1), new(.1f, 1), new(1, 0, -.5f, -.5f)]);
    public float animDuration = .2f;
    public float moveDistance = 10;
    /// <summary>Fades along <see cref="animCurveHighlight"/> while the button moves.</summary>
    public UIGroup? highlightCanvasGroup;
    public Curve animCurveHighlight = new([new(0, 1), new(.5f, 0, -.5f, 0), new(1, 0)]);
    /// <summary>How the button shows that it can't be pressed.</summary>
    public DisableTypes disableType = DisableTypes.CanvasGroupAlpha;
    public UIGroup? disableCanvasGroup;
    public float disableCanvasGroupAlpha = .5f;
    public SceneObject[] enableWhenInteractable = [];
    public SceneObject[] enableWhenNotInteractable = [];
    public EventList onAnimStart = new();
    public EventList onAnimFinish = new();
    public bool lockOtherButtonsDuringAnim = true;
    /// <summary>Seconds after the animation in which no such button can be pressed, whatever <see cref="lockOtherButtonsDuringAnim"/> says.</summary>
    public float lockCooldownAfterAnim = .3f;

    Vector2? origScale, origAnchoredPos;
    Routine? animRoutine;

    UIRect Animated => transformToAnimate ?? Object.Rect!;

    public float deltaTime => updateMethod == UpdateMethods.Normal ? Time.Delta : Time.UnscaledDelta;

    public override bool Interactable
    {
        get => base.Interactable;
        set
        {
            base.Interactable = value;
            RefreshInteractable(value);
        }
    }

    public override void Press()
    {
        if (!IsUsable || Time.Now < cooldownEndTime) return;
        onAnimStart.Invoke();
        // The lock lasts a little longer than the animation, whose end sets it anew.
        if (lockOtherButtonsDuringAnim) cooldownEndTime = Time.Now + animDuration + .02f;
        OnClick.Invoke();
        if (!Object.IsActive) return;
        if (animationType == AnimationTypes.None) OnAnimComplete();
        else animRoutine = StartRoutine(animationType == AnimationTypes.Scale ? StartAnimScale() : StartAnimMove());
    }

    public void OnAnimComplete()
    {
        cooldownEndTime = Time.Now + lockCooldownAfterAnim;
        onAnimFinish.Invoke();
    }

    /// <summary>Shows whether the button can be pressed.</summary>
    public void RefreshInteractable(bool interactable)
    {
        if (disableType == DisableTypes.CanvasGroupAlpha && disableCanvasGroup.Exists())
            disableCanvasGroup.Opacity = interactable ? 1 : disableCanvasGroupAlpha;
        if (disableType != DisableTypes.HierarchySwap) return;
        foreach (var shown in enableWhenInteractable) shown.SetActive(interactable);
        foreach (var shown in enableWhenNotInteractable) shown.SetActive(!interactable);
    }

    public IEnumerator StartAnimScale()
    {
        var target = Animated.Object;
        var scale = target.RestScale; // without an animator's movement, but with that of an earlier press
        origScale = scale;
        return Animate(progress => target.LocalScale = scale * animCurveScale.Evaluate(progress));
    }

    public IEnumerator StartAnimMove()
    {
        var target = Animated;
        var at = target.RestPlace;
        var way = moveDistance * (animationType == AnimationTypes.MoveUpDown ? up : right);
        origAnchoredPos = at;
        return Animate(progress => target.AnchoredPosition = at + way * animCurveMove.Evaluate(progress));
    }

    IEnumerator Animate(Action<float> show)
    {
        float speed = 1 / animDuration;
        for (float progress = 0; progress < 1;)
        {
            progress += speed * deltaTime;
            show(progress);
            if (highlightCanvasGroup.Exists()) highlightCanvasGroup.Opacity = animCurveHighlight.Evaluate(progress);
            yield return null;
        }
        OnAnimComplete();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        RefreshInteractable(Interactable);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (animRoutine == null) return;
        animRoutine.Stop();
        animRoutine = null;
        if (origScale is { } scale) Animated.Object.LocalScale = scale;
        if (origAnchoredPos is { } at) Animated.AnchoredPosition = at;
        if (highlightCanvasGroup.Exists()) highlightCanvasGroup.Opacity = animCurveHighlight.Evaluate(animCurveHighlight.End);
    }

    [BeforeFirstScene]
    static void Reset() => cooldownEndTime = 0;
}
