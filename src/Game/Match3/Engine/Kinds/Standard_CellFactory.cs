namespace Lumavale.Match3;

public class Standard_CellFactory : CellFactory
{
    public BoardSize Size { get; set; } = BoardSize.One;

    public Direction Gravity { get; set; } = Direction.Down;

    public int StartingHealth { get; set; } = 1;

    public override BoardSize GetSize(LevelCell entry) => Size;

    public override Cell CreateCell(CellPosition position, LevelCell entry = default) =>
        new(CellArchetype, position, Size, Gravity, StartingHealth, entry);
}
