namespace Lumavale.Match3;

/// <summary>Floor whose tiles fall on to the receiver with the same id. Without a receiver it is plain floor.</summary>
public class Portal_CellArchetype : CellArchetype<Portal_Cell>
{
    protected override string GetCellCode(Portal_Cell cell) => ItemCode + cell.ReceiverId;

    protected override void OnCellSpawned(Portal_Cell cell, Tile? tile, BoardState board) => cell.FindReceiverCell(board);

    protected override BoardPosition GetCellFallPosition(Portal_Cell cell, BoardState board) =>
        cell.ReceiverCell?.BoardPosition ?? base.GetCellFallPosition(cell, board);
}
