/*
 * Draws a cell's fog from its FogActive flag: the veil as the cell's sprite, the clouds through an
 * animator. OnCellCreated puts the clouds below the cell's scene object, and OnCellTick finds them
 * there again to pass the flag on.
 */
namespace Lumavale.Match3.View;

/// <summary>A veil while the fog is on. Clouds in front of it part and roll back when their animator's parameter "FogActive" changes.</summary>
public class BrainFog_CellViewArchetype : Sprite_CellViewArchetype<BrainFog_Cell, SpriteRenderer_CellViewData>
{
    static readonly int fogActive = Animator.Hash("FogActive");

    public Picture? BrainFogSprite { get; set; }

    public required SceneObject CloudsTemplate { get; set; }

    protected override Picture? GetSprite(BrainFog_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) =>
        cell.FogActive ? BrainFogSprite : null;

    protected override void OnCellCreated(BrainFog_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView.SceneObject != null) CloudsTemplate.Instantiate(cellView.SceneObject);
    }

    protected override void OnCellTick(BrainFog_Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        base.OnCellTick(cell, cellView, boardController);
        // The clouds are looked up as the first child, so nothing else may be placed ahead of
        // them.
        cellView.SceneObject?.Child(0).Get<Animator>()?.SetBool(fogActive, cell.FogActive);
    }
}
