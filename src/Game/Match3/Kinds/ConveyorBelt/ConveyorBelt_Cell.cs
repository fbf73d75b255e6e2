namespace Lumavale.Match3;

/// <summary>One belt of a closed loop that carries tiles on after each move.</summary>
public class ConveyorBelt_Cell(
    Direction conveyorDirection, BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public Direction ConveyorDirection { get; } = conveyorDirection;

    public uint LastMoveTick { get; set; }
}
