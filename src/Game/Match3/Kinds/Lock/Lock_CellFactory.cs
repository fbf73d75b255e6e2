namespace Lumavale.Match3;

public class Lock_CellFactory : Standard_CellFactory
{
    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Lock_Cell(CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
