namespace Lumavale.Match3.View;

/// <summary>A kind, or the look of one, that plays effects. They are made ready before each level in which the kind occurs.</summary>
public interface IEffectArchetype
{
    IReadOnlyList<Match3PFXType> RequiredPFXTypes { get; }
}
