namespace Lumavale.Match3;

public class ColouredBox_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new ColouredBox_Tile(TileArchetype, position, StartingHealth, Size, entry.GetParameter<TileColour>(0), entry)
        {
            Health = entry.GetParameter<int>(1),
        };
}
