namespace Lumavale.Match3;

/// <summary>The part of a shelf under one donut.</summary>
public class DonutShelf_Cell(
    BaseCellArchetype kind,
    CellPosition position,
    List<CellPosition>? cellShelfPositions,
    BoardSize size,
    Direction gravity,
    int health,
    LevelCell entry = default) : Cell(kind, position, size, gravity, health, entry)
{
    /// <summary>All cells of the shelf, which share this list; the first one owns the shelf.</summary>
    public List<CellPosition>? CellShelfPositions { get; } = cellShelfPositions;

    public CellPosition? OwningCellPosition => CellShelfPositions?[0];
}
