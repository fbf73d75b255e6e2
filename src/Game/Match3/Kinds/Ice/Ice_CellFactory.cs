namespace Lumavale.Match3;

public class Ice_CellFactory : Standard_CellFactory
{
    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Ice_Cell(CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
