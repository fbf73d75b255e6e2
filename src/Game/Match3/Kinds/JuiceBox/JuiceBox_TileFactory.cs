namespace Lumavale.Match3;

public class JuiceBox_TileFactory : Standard_TileFactory
{
    public const int CollectableCount = 4;

    static readonly JuicePosition[] parameterOrder =
        [JuicePosition.BottomRight, JuicePosition.BottomLeft, JuicePosition.TopRight, JuicePosition.TopLeft];

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        var juices = parameterOrder.Select((quarter, index) => new JuicePositionColour(quarter, Declared(entry.GetParameter<TileColour>(index), index)));
        return new JuiceBox_Tile(TileArchetype, position, StartingHealth, Size, juices, entry);
    }
}
