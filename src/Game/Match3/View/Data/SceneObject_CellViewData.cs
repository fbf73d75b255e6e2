namespace Lumavale.Match3.View;

/// <summary>The view of a cell that is drawn by an object of the scene.</summary>
public class SceneObject_CellViewData : CellViewData
{
    public SceneObject? SceneObject { get; set; }
}

public class SpriteRenderer_CellViewData : SceneObject_CellViewData
{
    public Sprite? SpriteRenderer { get; set; }

    public Tween ActiveTween { get; set; }
}

public class StandardCell_CellViewData : SpriteRenderer_CellViewData
{
    public Sprite? GravityOverlay { get; set; }
}
