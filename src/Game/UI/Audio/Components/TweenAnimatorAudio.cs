namespace Lumavale.UI;

/// <summary>Plays sounds for the <see cref="TweenAnimator"/> on its object: one entry for its tween, or one for each tween of a sequence.</summary>
public sealed class TweenAnimatorAudio : Component
{
    [Items]
    public List<TweenAnimatorAudioData> _animationData = [];
    /// <summary>True when the sounds move with the object.</summary>
    public bool _playAttached;

    public sealed class TweenAnimatorAudioData
    {
        /// <summary>Only for people who read the file.</summary>
        public string Name = "";
        public SoundEvent? TweenStartEvent, TweenEndEvent;
        /// <summary>True to stop <see cref="TweenStartEvent"/> when the tween ends.</summary>
        public bool StopInstanceOnTweenEnd;

        internal SoundInstance? Instance;
    }

    protected override void OnCreate() => BindEventData();

    public void BindEventData()
    {
        if (Get<TweenAnimator>()?.Tween.Tween is not { } tween || _animationData.Count == 0) return;
        if (tween.AnimationType != AnimationType.Sequence) Bind(tween, _animationData[0]);
        else if (tween.ChildTweens.Count > _animationData.Count)
            throw new InvalidOperationException($"{this} has sounds for {_animationData.Count} of {tween.ChildTweens.Count} tweens");
        else
            for (int i = 0; i < tween.ChildTweens.Count; i++) Bind(tween.ChildTweens[i].Tween.Tween, _animationData[i]);
    }

    void Bind(TweenData tween, TweenAnimatorAudioData data)
    {
        if (data.TweenStartEvent != null) tween.OnPlayStart += () => HandleStartEvent(data);
        tween.OnComplete += () => HandleStopEvent(data);
    }

    void HandleStartEvent(TweenAnimatorAudioData data)
    {
        var sound = Play(data.TweenStartEvent!);
        if (data.StopInstanceOnTweenEnd) data.Instance = sound;
    }

    void HandleStopEvent(TweenAnimatorAudioData data)
    {
        data.Instance?.Stop(softly: false);
        data.Instance = null;
        if (data.TweenEndEvent != null) Play(data.TweenEndEvent);
    }

    SoundInstance Play(SoundEvent sound) => _playAttached ? Sounds.Play(sound, Object) : Sounds.Play(sound, Object.Position);
}
