namespace Lumavale.Match3.View;

/// <summary>The mouth of the tunnel in which a belt ends; it turns to the belt.</summary>
public class ConveyorBeltPortal_CellViewArchetype : Sprite_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    /// <summary>Drawn for a belt to the right.</summary>
    public Picture? Sprite { get; set; }

    protected override Picture? GetSprite(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController) => Sprite;

    protected override void OnCellCreated(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView.SceneObject == null) return;
        var board = boardController.BoardState;
        foreach (var direction in DirectionUtils.Directions)
        {
            var position = DirectionUtils.AddDirection(cell.BoardPosition, direction);
            if (!board.Tiles.Contains(position) || board.Cells[new CellPosition(position, cell.Position.Layer)] is not ConveyorBelt_Cell) continue;
            cellView.SceneObject.LocalRotation = DirectionUtils.DirectionToRotation(direction);
            return;
        }
    }
}
