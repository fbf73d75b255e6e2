namespace Lumavale.Match3;

public class ConveyorBeltTeleport_CellFactory : Standard_CellFactory
{
    public int ReceiverId { get; set; }

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new ConveyorBeltTeleport_Cell(ReceiverId, CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
