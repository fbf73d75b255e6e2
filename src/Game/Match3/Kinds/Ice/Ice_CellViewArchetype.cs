namespace Lumavale.Match3.View;

/// <summary>Ice moves with the tile in it. The template's first child is its second layer; the animator cracks and breaks what remains.</summary>
[NeedsAnimator(States = ["Health_1", "Health_0"], Parameters = ["ObstacleState"])]
public class Ice_CellViewArchetype : Staged_CellViewArchetype<Ice_Cell>
{
    protected override void OnCellUpdate(Ice_Cell cell, SceneObject_CellViewData cellView, BoardController boardController)
    {
        if (cellView.SceneObject is not { } ice || !ice.Exists() || cell.FrozenTile == null) return;
        if (BoardUI.GetTileViewData(cell.FrozenTile) is TweenTransform_TileViewData tileView)
        {
            ice.LocalPosition = tileView.Position + tileView.Offset;
            ice.LocalScale = tileView.Scale;
        }
        ice.Child(0).SetActive(cell.Health > 1);
    }
}
