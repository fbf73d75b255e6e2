namespace Lumavale.UI;

/// <summary>Plays one tween on its object.</summary>
public sealed class TweenAnimator : Component
{
    public TweenEntry Tween
    {
        get;
        set
        {
            field = value;
            field.ResetCurrentTween();
        }
    } = new();

    /// <summary>True to play whenever the component is switched on.</summary>
    public bool autoPlay = true;

    public bool IsAnimating => Tween.Tween.IsAnimating;

    /// <summary>Plays from the start, also while the tween is running.</summary>
    public void Play()
    {
        Stop();
        Tween.Tween.Play(Object);
    }

    /// <summary>Plays after a delay in seconds. Later plays have the same delay.</summary>
    public void PlayWithDelay(float delay)
    {
        Tween.Tween.SetDelayOverride(delay);
        Play();
    }

    public void Stop() => Tween.Tween.Stop();

    /// <summary>Puts everything back to where it was before the last play.</summary>
    public void Reset() => Tween.Tween.Reset(Object);

    protected override void OnEnable()
    {
        if (autoPlay) Play();
    }

    protected override void OnDisable()
    {
        Stop();
        Reset();
    }
}
