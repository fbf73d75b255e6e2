namespace Lumavale.Match3.View;

public class ConveyorBelt_CellViewData : SpriteRenderer_CellViewData
{
    /// <summary>What slides; none in a bend.</summary>
    public SceneObject? Slats { get; set; }

    /// <summary>The last move of the belt that was shown.</summary>
    public uint ShownMoveTick { get; set; }
}
