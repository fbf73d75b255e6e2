namespace Lumavale.UI;

/// <summary>Vibrates with the fireworks of a particle effect, or at given times.</summary>
public sealed class ParticleSystemHaptics : Component
{
    public enum HapticStrength { Low, Medium, Heavy, Rigid }

    public HapticStrength hapticStrength;
    /// <summary>The rockets.</summary>
    public ParticleSystem? fireworkParticles;
    /// <summary>The particles that each rocket bursts into.</summary>
    public ParticleSystem? fireworkParticlesSubEmitter;
    /// <summary>Seconds from when the object is switched on to each vibration, in rising order. Null to follow the rockets.</summary>
    public float[]? overrideHapticTimes;

    float fireworkInterval, hapticTimer;
    int totalEmissionsRemaining;

    protected override void OnEnable()
    {
        totalEmissionsRemaining = 0;
        if (overrideHapticTimes != null)
        {
            totalEmissionsRemaining = overrideHapticTimes.Length;
            hapticTimer = overrideHapticTimes.FirstOrDefault();
        }
        else if (fireworkParticles.Exists() && fireworkParticlesSubEmitter.Exists())
        {
            float rocketsPerSpark = (float)fireworkParticles.Most / fireworkParticlesSubEmitter.Most;
            float rate = fireworkParticles.Rate.Constant;
            if (rate > 0)
            {
                // One vibration for each spark of a second's rockets, spread over the whole effect.
                totalEmissionsRemaining = (int)(rate / rocketsPerSpark);
                fireworkInterval = fireworkParticles.Duration * rocketsPerSpark / rate;
            }
            else
            {
                // Rockets that rise all at once are felt only if they are at least as many as their sparks.
                totalEmissionsRemaining = (int)rocketsPerSpark;
                fireworkInterval = totalEmissionsRemaining / fireworkParticles.Duration;
            }
            hapticTimer = fireworkParticles.Delay + fireworkInterval;
        }
    }

    protected override void OnUpdate()
    {
        if (totalEmissionsRemaining < 1) return;
        hapticTimer -= Time.Delta;
        if (hapticTimer > 0) return;
        totalEmissionsRemaining--;
        if (overrideHapticTimes is not { } times) hapticTimer = fireworkInterval;
        else if (totalEmissionsRemaining > 0) hapticTimer = times[^totalEmissionsRemaining] - times[^(totalEmissionsRemaining + 1)];

        var haptics = Service.Get<HapticService>();
        switch (hapticStrength)
        {
            case HapticStrength.Low: haptics.LightImpact(); break;
            case HapticStrength.Medium: haptics.MediumImpact(); break;
            case HapticStrength.Heavy: haptics.HeavyImpact(); break;
            default: haptics.RigidImpact(); break;
        }
    }
}
