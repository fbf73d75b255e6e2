namespace Lumavale.Match3;

/// <summary>Marks the belt beside it: there the tiles of the <see cref="ConveyorBeltTeleport_Cell"/> with the same id come out.</summary>
public class ConveyorBeltReceiver_Cell(
    int receiverId, BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public int ReceiverId { get; } = receiverId;
}
