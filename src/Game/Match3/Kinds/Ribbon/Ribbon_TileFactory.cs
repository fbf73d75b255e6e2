namespace Lumavale.Match3;

public class Ribbon_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Ribbon_Tile(
            TileArchetype, position, health: Declared(entry.GetParameter<int>(1), parameterID: 1), Size, tileGroup: entry.GetParameter<int>(0), entry);
}
