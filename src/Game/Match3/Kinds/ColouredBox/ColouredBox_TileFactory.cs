namespace Lumavale.Match3;

public class ColouredBox_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new ColouredBox_Tile(TileArchetype, position, StartingHealth, Size, Declared(entry.GetParameter<TileColour>(0), 0), entry)
        {
            Health = Declared(entry.GetParameter<int>(1), 1),
        };
}
