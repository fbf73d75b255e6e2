namespace Lumavale.Match3;

/// <summary>The end of a belt, whose tiles go on at the belt beside the receiver with the same id.</summary>
public class ConveyorBeltTeleport_Cell(
    int receiverId, BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public int ReceiverId { get; } = receiverId;

    public ConveyorBelt_Cell? OutputBelt { get; private set; }

    public void FindOutputBelt(BoardState board) => OutputBelt = board.AllCells.OfType<ConveyorBeltReceiver_Cell>()
        .Where(receiver => receiver.ReceiverId == ReceiverId)
        .Select(receiver => ConveyorBelt_Cell.FindBeside(receiver, board))
        .FirstOrDefault(belt => belt != null);

    public override void OnBoardCopied(BoardState copy)
    {
        if (OutputBelt != null) OutputBelt = copy.Cells[OutputBelt.Position] as ConveyorBelt_Cell;
        base.OnBoardCopied(copy);
    }
}
