namespace Lumavale.Match3;

/// <summary>Tiles that fall out of this cell come out at its receiver.</summary>
public class Portal_Cell(int receiverId, BaseCellArchetype kind, CellPosition position, Direction gravity, LevelCell entry = default)
    : Cell(kind, position, BoardSize.One, gravity, 1, entry)
{
    public int ReceiverId { get; } = receiverId;

    public PortalReceiver_Cell? ReceiverCell { get; private set; }

    public void FindReceiverCell(BoardState board)
    {
        ReceiverCell = board.AllCells.OfType<PortalReceiver_Cell>().FirstOrDefault(receiver => receiver.ReceiverId == ReceiverId);
        board.Positioning.ClearCellCache();
    }

    public override void OnBoardCopied(BoardState copy)
    {
        if (ReceiverCell != null) ReceiverCell = copy.Cells[ReceiverCell.Position] as PortalReceiver_Cell;
        base.OnBoardCopied(copy);
    }
}
