namespace Lumavale.Match3;

public class Portal_CellFactory : CellFactory
{
    public int ReceiverId { get; set; }

    public Direction Gravity { get; set; } = Direction.Down;

    public override string? FindMissingEnd(LevelCell[] cells) =>
        Array.Exists(cells, cell => cell.Cell is PortalReceiver_CellFactory end && end.ReceiverId == ReceiverId) ? null : $"There is no way out with its ReceiverId {ReceiverId}";

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Portal_Cell(ReceiverId, CellArchetype, position, Gravity, entry);
}
