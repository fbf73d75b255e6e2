/*
 * Starts the particle system once, when the timeline reaches the inherited StartTime.
 */
namespace Lumavale.UI;

/// <summary>Plays an existing particle system.</summary>
public sealed class EffectProperty : MomentProperty
{
    public ParticleSystem? Effect { get; set; }

    protected override void Happen()
    {
        if (Effect.Exists()) Effect.Play();
    }
}
