namespace Lumavale.Match3;

public class ConveyorBeltReceiver_Cell(
    int receiverId, BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public int ReceiverId { get; } = receiverId;
}
