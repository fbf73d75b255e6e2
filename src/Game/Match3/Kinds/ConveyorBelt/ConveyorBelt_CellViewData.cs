namespace Lumavale.Match3.View;

public class ConveyorBelt_CellViewData : SpriteRenderer_CellViewData
{
    /// <summary>The part that slides; null in a bend.</summary>
    public SceneObject? Slats { get; set; }

    /// <summary>The tick of the last move that was shown.</summary>
    public uint ShownMoveTick { get; set; }
}
