namespace Lumavale.Match3;

public class FireworkBox_TileFactory : Standard_TileFactory
{
    public const int CollectableCount = 8;

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new FireworkBox_Tile(TileArchetype, position, Size, entry);
}
