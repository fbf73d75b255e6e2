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

    /// <summary>Plays whenever the component comes on.</summary>
    public bool autoPlay = true;

    public bool IsAnimating => Tween.Tween.IsAnimating;

    /// <summary>From the start, whatever runs.</summary>
    public void Play()
    {
        Stop();
        Tween.Tween.Play(Object);
    }

    /// <summary>Later plays wait as long.</summary>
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
