namespace Lumavale.Match3;

public class ConveyorBeltReceiver_CellFactory : Standard_CellFactory
{
    public int ReceiverId { get; set; }

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new ConveyorBeltReceiver_Cell(ReceiverId, CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
