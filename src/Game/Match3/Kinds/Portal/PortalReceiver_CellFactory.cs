namespace Lumavale.Match3;

public class PortalReceiver_CellFactory : CellFactory
{
    public int ReceiverId { get; set; }

    public Direction Gravity { get; set; } = Direction.Down;

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new PortalReceiver_Cell(ReceiverId, CellArchetype, position, Gravity, entry);
}
