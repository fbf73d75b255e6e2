/*
 * Creates bushes and hands each one, besides the usual values, its collectable count and the
 * factory for the cells it creates.
 */
namespace Lumavale.Match3;

public class Bush_TileFactory : Standard_TileFactory, ICellCreatorFactory
{
    public int CollectableCount { get; set; } = 8;

    public required CellFactory CreatedCellFactory { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Bush_Tile(TileArchetype, position, StartingHealth, Size, CollectableCount, CreatedCellFactory, entry);
}
