namespace Lumavale.Match3;

public class GravitySwap_TileFactory : Standard_TileFactory
{
    public Direction SwapGravityDirection { get; set; } = Direction.Up;

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new GravitySwap_Tile(TileArchetype, position, StartingHealth, Size, SwapGravityDirection, entry);
}
