namespace Lumavale.Match3;

public class Wildcard_TileFactory : TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new StandardColour_Tile(TileArchetype, position, StartingHealth, TileColour.Wildcard, entry);
}
