namespace Lumavale.Match3;

public class ConveyorBelt_CellFactory : Standard_CellFactory
{
    public Direction ConveyorDirection { get; set; }

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new ConveyorBelt_Cell(ConveyorDirection, CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
