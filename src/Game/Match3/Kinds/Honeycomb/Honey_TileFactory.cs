namespace Lumavale.Match3;

public class Honey_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Honey_Tile(TileArchetype, position, StartingHealth, Size, entry);

    public Honey_Tile CreateTile(BoardPosition position, HoneyComb_Tile honeyComb, bool isOnEndOfHoneyChain) =>
        new(TileArchetype, position, StartingHealth, Size) { HoneyCombTileId = honeyComb.TileId, IsOnEndOfHoneyChain = isOnEndOfHoneyChain };
}
