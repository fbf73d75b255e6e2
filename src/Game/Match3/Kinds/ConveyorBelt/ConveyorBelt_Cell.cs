namespace Lumavale.Match3;

/// <summary>One belt of a closed loop that carries tiles on after each move.</summary>
public class ConveyorBelt_Cell(
    Direction conveyorDirection, BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public Direction ConveyorDirection { get; } = conveyorDirection;

    public uint LastMoveTick { get; set; }

    /// <summary>The position in front of the belt, where another belt or a teleporter takes its tile.</summary>
    public BoardPosition Ahead => DirectionUtils.AddDirection(BoardPosition, ConveyorDirection);

    /// <summary>The first belt next to a cell, in its layer.</summary>
    public static ConveyorBelt_Cell? FindBeside(Cell cell, BoardState board)
    {
        foreach (var direction in DirectionUtils.Directions)
        {
            var position = DirectionUtils.AddDirection(cell.BoardPosition, direction);
            if (board.Tiles.Contains(position) && board.Cells[new CellPosition(position, cell.Position.Layer)] is ConveyorBelt_Cell belt) return belt;
        }
        return null;
    }
}
