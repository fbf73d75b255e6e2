namespace Lumavale.Match3;

public class HoneyComb_TileFactory : Standard_TileFactory
{
    public Direction Direction { get; set; }

    public required Honey_TileFactory HoneyTileFactory { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new HoneyComb_Tile(TileArchetype, position, StartingHealth, Size, Direction, HoneyTileFactory, entry);
}
