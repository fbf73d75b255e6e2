namespace Lumavale.Match3;

public class PortalReceiver_Cell(int receiverId, BaseCellArchetype kind, CellPosition position, Direction gravity, LevelCell entry = default)
    : Cell(kind, position, BoardSize.One, gravity, 1, entry)
{
    public int ReceiverId { get; } = receiverId;
}
