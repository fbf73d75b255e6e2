namespace Lumavale.Match3.View;

/// <summary>The changes in a template when its tile comes to a stage.</summary>
public sealed class StageData
{
    public SceneObject[] ObjectsToHide { get; set; } = [];

    /// <summary>Objects that are switched on, which starts their animators.</summary>
    public SceneObject[] ObjectsToShow { get; set; } = [];

    public ParticleSystem[] ParticlesToPlay { get; set; } = [];

    /// <summary>Seconds from the hit to the change.</summary>
    public float Delay { get; set; }
}
