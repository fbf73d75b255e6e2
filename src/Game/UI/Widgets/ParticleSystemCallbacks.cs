namespace Lumavale.UI;

/// <summary>Hangs authored events on the life of the particles on its object.</summary>
public sealed class ParticleSystemCallbacks : Component
{
    /// <summary>So far into each round the loop event comes.</summary>
    public float loopTriggerTime;
    public bool trackParticleEmission;
    /// <summary>None: that of its own object.</summary>
    public ParticleSystem? particleSystem;

    bool hasStarted, hasTriggeredThisLoop;
    float lastSeenCycleTime;

    /// <summary>There are particles for the first time.</summary>
    public EventList onSubEmitterStart { get; set; } = new();

    public EventList onSubEmitterLoopStart { get; set; } = new();

    /// <summary>For each new particle, where that is tracked.</summary>
    public EventList onParticleEmitted { get; set; } = new();

    protected override void OnEnable()
    {
        particleSystem ??= Get<ParticleSystem>() ?? throw new InvalidOperationException($"{Object.Name} has no particles");
        (hasStarted, hasTriggeredThisLoop, lastSeenCycleTime) = (false, false, 0);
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
