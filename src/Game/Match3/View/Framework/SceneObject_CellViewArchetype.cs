namespace Lumavale.Match3.View;

/// <summary>A cell drawn by an object of the scene, which the derived class makes and removes.</summary>
public abstract class SceneObject_CellViewArchetype<CellType, CellViewType> : CellViewArchetype<CellType, CellViewType>
    where CellType : Cell where CellViewType : SceneObject_CellViewData, new()
{
    protected abstract SceneObject GetSceneObject(CellType cell, CellViewType cellView, BoardController boardController);

    protected abstract void DestroySceneObject(CellType cell, CellViewType cellView, BoardController boardController);

    protected override void OnCellCreated(CellType cell, CellViewType cellView, BoardController boardController)
    {
        if (!BoardContainer.Exists()) return;
        cellView.SceneObject = GetSceneObject(cell, cellView, boardController);
        cellView.SceneObject.LocalPosition = BoardUI.BoardToLocalPosition(cell.BoardPosition);
    }

    protected override void OnCellDestroyed(CellType cell, CellViewType cellView, BoardController boardController) =>
        DestroySceneObject(cell, cellView, boardController);
}
