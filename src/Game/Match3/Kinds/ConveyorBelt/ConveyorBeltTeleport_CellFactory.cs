namespace Lumavale.Match3;

public class ConveyorBeltTeleport_CellFactory : Standard_CellFactory
{
    public int ReceiverId { get; set; }

    public override string? FindMissingEnd(LevelCell[] cells) =>
        Array.Exists(cells, cell => cell.Cell is ConveyorBeltReceiver_CellFactory end && end.ReceiverId == ReceiverId) ? null : $"There is no way out with its ReceiverId {ReceiverId}";

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new ConveyorBeltTeleport_Cell(ReceiverId, CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
