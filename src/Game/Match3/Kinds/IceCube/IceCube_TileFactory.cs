namespace Lumavale.Match3;

public class IceCube_TileFactory : Standard_TileFactory, ICellCreatorFactory
{
    public int CollectableCount { get; set; } = IceCube_Tile.MaxCollectableCount;

    public required CellFactory CreatedCellFactory { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new IceCube_Tile(TileArchetype, position, StartingHealth, Size, CollectableCount, CreatedCellFactory, entry);
}
