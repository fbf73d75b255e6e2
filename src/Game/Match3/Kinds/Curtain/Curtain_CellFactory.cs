namespace Lumavale.Match3;

public class Curtain_CellFactory : Standard_CellFactory
{
    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new Curtain_Cell(CellArchetype, position, Gravity, entry);
}
