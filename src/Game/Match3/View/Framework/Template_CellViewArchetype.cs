/*
 * Instantiates the authored template under the board container for a cell and destroys that copy
 * with the cell, without a pool.
 */
namespace Lumavale.Match3.View;

/// <summary>A cell drawn by its own copy of an authored template.</summary>
public class Template_CellViewArchetype<CellType, CellViewType> : SceneObject_CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : SceneObject_CellViewData, new()
{
    public SceneObject? Template { get; set; }

    /// <summary>
    /// Template must be set before the first cell is created; otherwise this throws with the kind's
    /// name.
    /// </summary>
    protected override SceneObject GetSceneObject(CellType cell, CellViewType cellView, BoardController boardController) =>
        (Template ?? throw new InvalidOperationException($"No template set on {Name}")).Instantiate(BoardContainer);

    protected override void DestroySceneObject(CellType cell, CellViewType cellView, BoardController boardController)
    {
        cellView.SceneObject?.Destroy();
        cellView.SceneObject = null;
    }
}
