namespace Lumavale.Match3;

public class SodaBottle_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) => new SodaBottle_Tile(
        TileArchetype,
        position,
        entry.GetParameter<int>(2),
        entry.GetParameter<Direction>(0),
        entry.GetParameter<TileColour>(1),
        entry.GetParameter<int>(3),
        entry);
}
