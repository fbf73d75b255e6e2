namespace Lumavale.Match3.View;

/// <summary>Ice moves with the tile in it. The template's first child is its second layer.</summary>
public class Ice_CellViewArchetype : Template_CellViewArchetype<Ice_Cell, SceneObject_CellViewData>
{
    protected override void OnCellUpdate(Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (!cellView.SceneObject.Exists() || cell.FrozenTile == null) return;
        if (BoardUI.GetTileViewData(cell.FrozenTile) is TweenTransform_TileViewData tileView) cellView.SceneObject.LocalPosition = tileView.Position;
        cellView.SceneObject.Child(0).SetActive(cell.Health > 1);
    }
}
