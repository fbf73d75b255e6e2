namespace Lumavale.Match3;

public class Portal_CellFactory : CellFactory
{
    public int ReceiverId { get; set; }

    public Direction Gravity { get; set; } = Direction.Down;

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Portal_Cell(ReceiverId, CellArchetype, position, Gravity, entry);
}
