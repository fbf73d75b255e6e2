namespace Lumavale.UI;

/// <summary>Plays a sound whenever the particle system on its object begins to play.</summary>
public sealed class AudioParticleEvent : Component
{
    public required SoundEvent _audioReference;
    /// <summary>True to wait for the first particle.</summary>
    public bool _automaticStartDelay;
    public bool _stopSoundWhenParticlesStop;

    ParticleSystem? particles;
    SoundInstance? instance;
    bool isPlaying;

    protected override void OnCreate() => particles = Get<ParticleSystem>() ?? throw new InvalidOperationException($"'{this}' has no particle system");

    protected override void OnUpdate()
    {
        bool begins = _automaticStartDelay ? particles!.Count > 0 : particles!.IsAlive;
        if (begins && !isPlaying) OnParticleStart();
        else if (!particles.IsAlive && isPlaying) OnParticleStop();
    }

    protected override void OnDisable() => OnParticleStop();

    public void OnParticleStart()
    {
        isPlaying = true;
        if (_stopSoundWhenParticlesStop) instance = Sounds.Play(_audioReference, Object);
        else Sounds.Play(_audioReference, Object.Position);
    }

    public void OnParticleStop()
    {
        isPlaying = false;
        instance?.Stop(softly: false);
        instance = null;
    }
}
