namespace Lumavale.UI;

/// <summary>Sounds whenever the particle system on its object begins to play.</summary>
public sealed class AudioParticleEvent : Component
{
    public required SoundEvent _audioReference;
    /// <summary>Waits for the first particle.</summary>
    public bool _automaticStartDelay;
    /// <summary>For sounds that last as long as the particles do.</summary>
    public bool _stopSoundWhenParticlesStop;

    ParticleSystem? _particles;
    SoundInstance? _instance;
    bool _isPlaying;

    protected override void OnCreate() => _particles = Get<ParticleSystem>() ?? throw new InvalidOperationException($"'{this}' has no particle system");

    protected override void OnUpdate()
    {
        bool begins = _automaticStartDelay ? _particles!.Count > 0 : _particles!.IsAlive;
        if (begins && !_isPlaying) OnParticleStart();
        else if (!_particles.IsAlive && _isPlaying) OnParticleStop();
    }

    protected override void OnDisable() => OnParticleStop();

    public void OnParticleStart()
    {
        _isPlaying = true;
        if (_stopSoundWhenParticlesStop) _instance = Sounds.Play(_audioReference, Object);
        else Sounds.Play(_audioReference, Object.Position);
    }

    public void OnParticleStop()
    {
        _isPlaying = false;
        _instance?.Stop(softly: false);
        _instance = null;
    }
}
