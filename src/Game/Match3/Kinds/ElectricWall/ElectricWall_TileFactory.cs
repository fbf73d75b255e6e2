namespace Lumavale.Match3;

public class ElectricWall_TileFactory : TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new ElectricWall_Tile(TileArchetype, position, StartingHealth, entry);
}
