namespace Lumavale.Match3.View;

/// <summary>The mouth of the tunnel in which a belt ends; it turns to the belt.</summary>
public class ConveyorBeltPortal_CellViewArchetype : Sprite_CellViewArchetype<Cell, SpriteRenderer_CellViewData>
{
    /// <summary>Length of the mouth in cells. It covers the frame between the mouth and the belt.</summary>
    const float Length = 1.12f;

    /// <summary>The mouth, drawn for a belt on its right.</summary>
    public Picture? Sprite { get; set; }

    /// <summary>The mouth in other colours for the ids from 2 on, so that one sees which two belong together.</summary>
    public Picture[] OtherPairs { get; set; } = [];

    protected override Picture? GetSprite(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        int id = (cell as ConveyorBeltTeleport_Cell)?.ReceiverId ?? (cell as ConveyorBeltReceiver_Cell)?.ReceiverId ?? 0;
        return OtherPairs.ElementAtOrDefault(id - 2) ?? Sprite;
    }

    protected override void OnCellCreated(Cell cell, SpriteRenderer_CellViewData cellView, BoardController boardController)
    {
        base.OnCellCreated(cell, cellView, boardController);
        if (cellView.SceneObject == null || ConveyorBelt_Cell.FindBeside(cell, boardController.BoardState) is not { } belt) return;
        cellView.SceneObject.LocalScale = new(Length, 1);
        cellView.SceneObject.LocalRotation = DirectionUtils.DirectionToRotation(DirectionUtils.VectorToDirection(belt.BoardPosition - cell.BoardPosition));
    }
}
