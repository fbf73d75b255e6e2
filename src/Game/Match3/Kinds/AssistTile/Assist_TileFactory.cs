namespace Lumavale.Match3;

public class Assist_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Assist_Tile(TileArchetype, position, StartingHealth, Size, entry);
}
