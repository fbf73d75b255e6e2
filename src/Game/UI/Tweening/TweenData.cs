using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// An authored animation of one object, or a sequence of such animations. Only copies of it are played: see <see cref="TweenEntry"/>. Each play reports its end
/// exactly once, also when it is stopped, and remembers the state of its object before.
/// </summary>
public sealed class TweenData
{
    string? targetOverride;
    float durationOverride = -1, delayOverride = -1;
    Vector2? startPosition, startScale;
    float? startRotation, startOpacity;

    /// <summary>Raised when a play has ended or was stopped.</summary>
    public event Action? OnComplete;

    /// <summary>Raised at the end of each call of <see cref="Play"/>.</summary>
    public event Action? OnPlayStart;

    // ---- Authored ----

    /// <summary>A name for authors.</summary>
    public string TweenName { get; set; } = "";

    /// <summary>
    /// The names that lead from the object on which the tween is played to the child that it moves ("Card/Title"). Empty to move the object itself.
    /// </summary>
    public string TargetPath { get; set; } = "";

    public AnimationType AnimationType { get; set; }

    [Authored("Duration")]
    public float OwnDuration { get; set; } = 1;

    /// <summary>Seconds before the start. A sequence starts at once and waits at its end instead.</summary>
    public float Delay { get; set; }

    public Easing Easing { get; set; } = Ease.InOutQuad;

    /// <summary>True when a sequence begins again at its end, until it is stopped.</summary>
    public bool Loop { get; set; }

    public Vector3 From { get; set; }

    public Vector3 To { get; set; } = Vector3.One;

    [Items]
    public List<ChildTween> ChildTweens { get; set; } = [];

    /// <summary>One tween of a sequence, and its start in seconds.</summary>
    public sealed class ChildTween
    {
        public TweenEntry Tween { get; set; } = new();
        public float StartTime { get; set; }
    }

    // ---- Play ----

    public bool IsAnimating { get; private set; }

    /// <summary>The tween of the present play.</summary>
    public Tween CurrentTween { get; private set; }

    /// <summary>The tween that <see cref="AnimationType.Custom"/> plays.</summary>
    [NotAuthored]
    public Tween CustomTween { get; set; }

    public void SetTargetOverride(string? path) => targetOverride = path;

    public void SetDurationOverride(float seconds) => durationOverride = seconds;

    public void SetDelayOverride(float seconds) => delayOverride = seconds;

    public void CopyStartValues(TweenData other)
    {
        startPosition = other.startPosition;
        startRotation = other.startRotation;
        startScale = other.startScale;
        startOpacity = other.startOpacity;
    }

    /// <summary>Plays from the start, also while another play is running. The result is inactive when there is nothing to move.</summary>
    public Tween Play(SceneObject root)
    {
        bool completed = false;
        var target = GetTarget(root);
        Remember(target);
        var tween = Start(root, target, durationOverride >= 0 ? durationOverride : OwnDuration, Complete);
        CurrentTween = tween;
        if (AnimationType == AnimationType.None) Complete();
        else if (AnimationType != AnimationType.Sequence) tween.Eased(Easing).After(delayOverride >= 0 ? delayOverride : Delay);
        IsAnimating = CurrentTween.IsActive;
        OnComplete += End;
        tween.OnEnd(Complete);
        OnPlayStart?.Invoke();
        return CurrentTween;

        void Complete()
        {
            if (completed) return;
            completed = true;
            CurrentTween = default;
            OnComplete?.Invoke();
        }

        void End()
        {
            IsAnimating = false;
            OnComplete -= End;
        }
    }

    /// <summary>Stops the tween and its children where they are. This counts as the end of the play.</summary>
    public void Stop()
    {
        foreach (var child in ChildTweens) child.Tween.Tween.Stop();
        CurrentTween.Kill();
        CurrentTween = default;
        IsAnimating = false;
    }

    /// <summary>Puts the objects back to where they were before the last play.</summary>
    public void Reset(SceneObject root)
    {
        PutBack(root);
        IsAnimating = false;
    }

    /// <summary>Length in seconds, with the delay.</summary>
    public float Duration => GetDuration(true);

    public float GetDuration(bool addDelay)
    {
        float duration = OwnDuration;
        if (AnimationType == AnimationType.Sequence)
        {
            duration = 0;
            foreach (var child in ChildTweens)
            {
                var entry = child.Tween;
                // An override of 0 counts when the child is played, but not here.
                duration = Math.Max(duration, child.StartTime + (entry.OverrideDelay > 0 ? entry.OverrideDelay : entry.Tween.Delay)
                    + (entry.OverrideDuration > 0 ? entry.OverrideDuration : entry.Tween.GetDuration(false)));
            }
        }
        return addDelay ? duration + Delay : duration;
    }

    /// <summary>Copies the tween with its listeners, its present state and its children.</summary>
    internal TweenData Clone()
    {
        var copy = (TweenData)MemberwiseClone();
        copy.ChildTweens = [.. ChildTweens.Select(child => new ChildTween { StartTime = child.StartTime, Tween = child.Tween.Clone() })];
        return copy;
    }

    // ---- Inside ----

    SceneObject GetTarget(SceneObject root)
    {
        string path = targetOverride ?? TargetPath;
        if (string.IsNullOrWhiteSpace(path)) return root;
        return root.Find(path)
            ?? throw new InvalidOperationException($"Could not find target gameobject at path '{path}' relative to root object '{root.Name}'");
    }

    void Remember(SceneObject target)
    {
        // The hundreds of a type's number say what it changes.
        int group = (int)AnimationType / 100;
        bool isCustom = AnimationType == AnimationType.Custom;
        if (group == 2 || isCustom) startPosition = target.LocalPosition;
        if (group == 3 || isCustom) startRotation = target.LocalRotation;
        if (group == 1 || isCustom) startScale = target.LocalScale;
    }

    void PutBack(SceneObject root)
    {
        // The earliest child is put back last, because it remembers the state before all others.
        foreach (var child in ChildTweens.OrderByDescending(child => child.StartTime)) child.Tween.Tween.PutBack(root);
        var target = GetTarget(root);
        if (startPosition is { } position) target.LocalPosition = position;
        if (startRotation is { } rotation) target.LocalRotation = rotation;
        if (startScale is { } scale) target.LocalScale = scale;
        if (startOpacity is not { } opacity) return;
        if (target.Get<UIGroup>() is { } group) group.Opacity = opacity;
        else if (FindPicture(target) is { } picture) picture.SetAlpha(opacity);
    }

    Tween Start(SceneObject root, SceneObject target, float seconds, Action complete)
    {
        Vector2 from = new(From.X, From.Y);
        Vector2 to = new(To.X, To.Y);
        switch (AnimationType)
        {
            case AnimationType.None:
                return default;
            case AnimationType.Sequence:
                return StartSequence(root, complete);
            case AnimationType.Scale:
                target.LocalScale = from;
                return target.ScaleTo(to, seconds);
            case AnimationType.ScaleUniform:
                target.LocalScale = new Vector2(From.X);
                return target.ScaleTo(To.X, seconds);
            case AnimationType.ScaleUniformTo:
                return target.ScaleTo(To.X, seconds);
            case AnimationType.Translate:
                target.Position = from;
                return target.MoveTo(to, seconds);
            case AnimationType.TranslateLocal:
                target.LocalPosition = from;
                return target.LocalMoveTo(to, seconds);
            case AnimationType.TranslateRelative:
                return target.MoveTo(target.Position + to, seconds);
            case AnimationType.TranslateTo:
                return target.MoveTo(to, seconds);
            case AnimationType.TranslateRelativeFrom:
                var place = target.Position;
                target.Position = place + from;
                return target.MoveTo(place, seconds);
            case AnimationType.TranslateLocalFrom:
                var localPlace = target.LocalPosition;
                target.LocalPosition = localPlace + from;
                return target.LocalMoveTo(localPlace, seconds);
            case AnimationType.TranslateAnchoredPosition:
                var rect = target.Rect ?? throw new InvalidCastException("Tween target is not a RectTransform. Cannot do TranslateAnchoredPosition animation.");
                rect.AnchoredPosition = from;
                return rect.AnchoredMoveTo(to, seconds);
            case AnimationType.Rotate:
                target.Rotation = From.Z;
                return target.RotateTo(To.Z, seconds);
            case AnimationType.RotateLocal:
                target.LocalRotation = From.Z;
                return target.LocalRotateTo(To.Z, seconds);
            case AnimationType.RotateZ:
                target.Rotation = From.X;
                return target.RotateTo(To.X, seconds);
            case AnimationType.RotateZLocal:
                target.LocalRotation = From.X;
                return target.LocalRotateTo(To.X, seconds);
            case AnimationType.RotateZRelative: // if a parent is rotated, its rotation is added once more
                return target.LocalRotateTo(target.Rotation + To.X, seconds);
            case AnimationType.Fade:
                return StartFade(target, seconds);
            case AnimationType.Custom:
                return CustomTween;
            default:
                throw new InvalidOperationException($"Invalid animation type: {(int)AnimationType}");
        }
    }

    Tween StartSequence(SceneObject root, Action complete)
    {
        var sequence = Tweens.Sequence();
        foreach (var child in ChildTweens) sequence.Call(child.StartTime, () => child.Tween.Tween.Play(root));
        return sequence.Call(GetDuration(true), () =>
        {
            if (Loop) sequence.Restart();
            else complete();
        });
    }

    Tween StartFade(SceneObject target, float seconds)
    {
        if (target.Get<UIGroup>() is { } group)
        {
            startOpacity = group.Opacity;
            group.Opacity = From.X;
            return group.FadeTo(To.X, seconds);
        }
        if (FindPicture(target) is { } picture)
        {
            startOpacity = picture.Tint.A;
            picture.Tint = picture.Tint.WithAlpha(From.X);
            return picture.FadeTo(To.X, seconds);
        }
        EngineLog.Error($"{target.Name} has no CanvasGroup, Image or SpriteRenderer to perform Fade tween on");
        return default;
    }

    static Renderer? FindPicture(SceneObject target) => target.Get<UIImage>() ?? (Renderer?)target.Get<Sprite>();
}
