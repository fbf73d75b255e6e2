namespace Lumavale.UI;

/// <summary>Effects that many objects share, each by a name. <see cref="GenericEffectSpawner"/> takes one along with its object.</summary>
public sealed class GenericEffectService : Component, IServiceStandard
{
    [Items]
    public List<EffectContainer> Effects { get; set; } = [];

    public sealed class EffectContainer
    {
        public required string SystemIdentifier { get; set; }
        public ReusedBurstParticle? ParticleSystem { get; set; }
    }

    /// <summary>Of several with the same name the first.</summary>
    public EffectContainer? GetEffect(string id) => Effects.Find(effect => effect.SystemIdentifier == id);

    public void InitEssentials() { }

    public void InitFinal() { }
}
