namespace Lumavale.UI;

/// <summary>Makes the particles on its object turn round now and then, and face the way they go: creatures that wander left and right.</summary>
public sealed class ParticleFlipController : Component
{
    public float minInterval = 1;
    public float maxInterval = 3;

    ParticleSystem? particles;
    float timer, nextInterval;

    public void SetNextInterval() => nextInterval = Chance.Range(minInterval, maxInterval);

    protected override void OnStart()
    {
        particles = Get<ParticleSystem>();
        if (particles is { SpeedX.Constant: not 0 }) SetNextInterval();
    }

    protected override void OnUpdate()
    {
        if (particles == null) return;
        timer += Time.Delta;
        if (timer >= nextInterval)
        {
            particles.SpeedX = -particles.SpeedX.Constant;
            timer = 0;
            SetNextInterval();
        }
        particles.FlipX = particles.SpeedX.Constant < 0;
    }
}
