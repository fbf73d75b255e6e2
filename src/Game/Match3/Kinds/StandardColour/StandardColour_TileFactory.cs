namespace Lumavale.Match3;

public class StandardColour_TileFactory : TileFactory
{
    public TileColour Colour { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new StandardColour_Tile(TileArchetype, position, StartingHealth, Colour, entry);
}
