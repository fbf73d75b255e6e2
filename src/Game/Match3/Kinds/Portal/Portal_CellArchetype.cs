namespace Lumavale.Match3;

/// <summary>Floor from which tiles fall on at the receiver with the same id; without one it is plain floor.</summary>
public class Portal_CellArchetype : CellArchetype<Portal_Cell>
{
    protected override string GetCellCode(Portal_Cell cell) => ItemCode + cell.ReceiverId;

    protected override void OnCellSpawned(Portal_Cell cell, Tile? tile, BoardState board) => cell.FindReceiverCell(board);

    protected override BoardPosition GetCellFallPosition(Portal_Cell cell, BoardState board) =>
        cell.ReceiverCell?.BoardPosition ?? base.GetCellFallPosition(cell, board);
}
