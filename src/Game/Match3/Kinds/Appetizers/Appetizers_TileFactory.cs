namespace Lumavale.Match3;

public class Appetizers_TileFactory : Standard_TileFactory
{
    public int CollectableCount { get; set; } = 8;

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Appetizers_Tile(TileArchetype, position, StartingHealth, Size, CollectableCount, entry);
}
