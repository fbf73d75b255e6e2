namespace Lumavale.Match3;

public class Tappable_TileFactory : TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new TappableTile(TileArchetype, position, StartingHealth, entry);
}
