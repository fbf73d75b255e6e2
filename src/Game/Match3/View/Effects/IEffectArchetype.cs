namespace Lumavale.Match3.View;

/// <summary>A kind, or the look of one, that plays effects: they are made ready before a level that holds it.</summary>
public interface IEffectArchetype
{
    IReadOnlyList<Match3PFXType> RequiredPFXTypes { get; }
}
