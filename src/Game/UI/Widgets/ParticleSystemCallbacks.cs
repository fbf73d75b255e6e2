namespace Lumavale.UI;

/// <summary>Runs authored events when the particles on its object start, loop or are emitted.</summary>
public sealed class ParticleSystemCallbacks : Component
{
    /// <summary>Seconds from the start of each loop to <see cref="onSubEmitterLoopStart"/>.</summary>
    public float loopTriggerTime;
    public bool trackParticleEmission;
    /// <summary>Null for the component on this object.</summary>
    public ParticleSystem? particleSystem;

    bool hasStarted, hasTriggeredThisLoop;
    float lastSeenCycleTime;

    /// <summary>Runs when the first particles appear.</summary>
    public EventList onSubEmitterStart { get; set; } = new();

    public EventList onSubEmitterLoopStart { get; set; } = new();

    /// <summary>Runs for each new particle when <see cref="trackParticleEmission"/> is true.</summary>
    public EventList onParticleEmitted { get; set; } = new();

    protected override void OnEnable()
    {
        particleSystem ??= Get<ParticleSystem>() ?? throw new InvalidOperationException($"{Object.Name} has no particles");
        hasStarted = false;
        hasTriggeredThisLoop = false;
        lastSeenCycleTime = 0;
        if (trackParticleEmission) particleSystem.OnEmitted.Add(onParticleEmitted.Invoke);
    }

    protected override void OnDisable() => particleSystem?.OnEmitted.Remove(onParticleEmitted.Invoke);

    protected override void OnUpdate()
    {
        var particles = particleSystem!;
        if (!hasStarted && particles.Count > 0)
        {
            hasStarted = true;
            onSubEmitterStart.Invoke();
        }
        float time = particles.Loops && particles.Duration > 0 ? particles.Clock % particles.Duration : particles.Clock;
        if (time < lastSeenCycleTime) hasTriggeredThisLoop = false;
        lastSeenCycleTime = time;
        if (time <= loopTriggerTime || hasTriggeredThisLoop) return;
        hasTriggeredThisLoop = true;
        onSubEmitterLoopStart.Invoke();
    }
}
