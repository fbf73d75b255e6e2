namespace Lumavale.Match3.View;

/// <summary>
/// Makes a template one of the board's effects: all of them lie in one folder of the content, and this stands on the root of each. With a
/// <see cref="ReusedBurstParticle"/> beside it, all places share one emitter; without, each gets an object of its own, which can be turned and moved.
/// </summary>
public sealed class PFXTemplates : Component
{
    public required Match3PFXType Type { get; set; }

    /// <summary>Number of objects that are made before each level; 5 if it is below 1.</summary>
    public int PrewarmPFXSystemsAmount { get; set; } = 5;

    /// <summary>True when they are made only for levels whose kinds ask for the effect, see <see cref="IEffectArchetype"/>.</summary>
    public bool HasArchetypeRequirement { get; set; }

    public SceneObject Template => Object;

    public bool IsReused => Get<ReusedBurstParticle>() != null;
}
