namespace Lumavale.Match3;

public class DonutShelf_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, CellFactory spawnedCellFactory, int tileGroup, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public CellFactory SpawnedCellFactory { get; } = spawnedCellFactory;

    /// <summary>Donuts of one group that touch stand on one shelf.</summary>
    public int TileGroup { get; } = tileGroup;

    public CellPosition? OwningCellPosition { get; set; }

    public bool HasBeenCollected { get; set; }

    /// <summary>All donuts of the shelf, this one first. The list does not change once the shelf stands.</summary>
    public List<BoardPosition> ConnectedTilePositions { get; set; } = [];

    public override int SimaltaniousHomingTargets => HasBeenCollected ? 0 : Health;

    /// <summary>The cell that owns the donut's shelf; null before the shelf stands.</summary>
    public DonutShelf_Cell? FindShelf(BoardState board) => OwningCellPosition is { } owner ? board.Cells[owner] as DonutShelf_Cell : null;
}
