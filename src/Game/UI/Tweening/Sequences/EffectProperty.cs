namespace Lumavale.UI;

/// <summary>Plays particles that are there already.</summary>
public sealed class EffectProperty : MomentProperty
{
    public ParticleSystem? Effect { get; set; }

    protected override void Happen()
    {
        if (Effect.Exists()) Effect.Play();
    }
}
