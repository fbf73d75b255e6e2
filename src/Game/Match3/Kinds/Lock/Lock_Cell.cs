namespace Lumavale.Match3;

/// <summary>A cell that holds the tile in it. Locks, ivy and police tape share this record.</summary>
public class Lock_Cell(BaseCellArchetype kind, CellPosition position, BoardSize size, Direction gravity, int health, LevelCell entry = default)
    : Cell(kind, position, size, gravity, health, entry)
{
    public uint? LockedTileId { get; set; }
}
