namespace Lumavale.UI;

/// <summary>Effects that many objects share, each under a name. A <see cref="GenericEffectSpawner"/> plays one of them at its object.</summary>
public sealed class GenericEffectService : Component, IServiceStandard
{
    [Items]
    public List<EffectContainer> Effects { get; set; } = [];

    public sealed class EffectContainer
    {
        public required string SystemIdentifier { get; set; }
        public ReusedBurstParticle? ParticleSystem { get; set; }
    }

    /// <summary>The effect with this name, or the first of several. Null when there is none.</summary>
    public EffectContainer? GetEffect(string id) => Effects.Find(effect => effect.SystemIdentifier == id);

    public void InitEssentials() { }

    public void InitFinal() { }
}
