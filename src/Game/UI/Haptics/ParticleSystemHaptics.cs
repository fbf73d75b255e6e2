namespace Lumavale.UI;

/// <summary>Makes fireworks felt: one impact for each rocket of a particle effect, or at the given times after it comes on.</summary>
public sealed class ParticleSystemHaptics : Component
{
    public enum HapticStrength { Low, Medium, Heavy, Rigid }

    public HapticStrength hapticStrength;
    /// <summary>The rockets.</summary>
    public ParticleSystem? fireworkParticles;
    /// <summary>What each rocket bursts into.</summary>
    public ParticleSystem? fireworkParticlesSubEmitter;
    /// <summary>In seconds, rising.</summary>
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
            float share = (float)fireworkParticles.Most / fireworkParticlesSubEmitter.Most, rate = fireworkParticles.Rate.Constant;
            totalEmissionsRemaining = (int)(rate > 0 ? rate / share : share);
            fireworkInterval = rate > 0 ? fireworkParticles.Duration * share / rate : totalEmissionsRemaining / fireworkParticles.Duration;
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
