namespace Lumavale.Match3;

public class Bomb_Factory : TileFactory
{
    public BombType BombType { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Bomb_Tile(BombType, TileArchetype, position, StartingHealth, entry);
}
