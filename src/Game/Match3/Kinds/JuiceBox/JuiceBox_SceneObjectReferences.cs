namespace Lumavale.Match3.View;

/// <summary>The parts of a juice box.</summary>
public sealed class JuiceBox_SceneObjectReferences : Component
{
    [NeedsAnimator(States = ["Falls"], Parameters = ["JuiceBoxShake", "Destroyed"])]
    public required Animator Animator { get; set; }

    /// <summary>The glasses, in the order of <see cref="JuicePosition"/>.</summary>
    public required List<Sprite> Juices { get; set; }

    /// <summary>The glass taken last, ready to fly to the goal.</summary>
    [NotAuthored]
    public FlyoutParams? TakenGlass { get; set; }

    public Sprite this[JuicePosition position] => Juices[(int)position];
}
