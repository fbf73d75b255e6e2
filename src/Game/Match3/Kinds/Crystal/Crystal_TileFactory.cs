namespace Lumavale.Match3;

public class Crystal_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Crystal_Tile(TileArchetype, position, entry.GetParameter<Direction>(0), entry.GetParameter<int>(1), entry);
}
