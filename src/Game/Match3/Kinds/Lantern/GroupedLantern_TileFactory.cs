namespace Lumavale.Match3;

public class GroupedLantern_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new GroupedLantern_Tile(TileArchetype, position, StartingHealth, Size, entry);
}
