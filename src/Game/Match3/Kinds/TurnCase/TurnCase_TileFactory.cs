namespace Lumavale.Match3;

public class TurnCase_TileFactory : TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new TurnCase_Tile(TileArchetype, position, StartingHealth, active: entry.GetParameter<bool>(0), entry);

    protected override string? OnValidateParameter(string parameter, int parameterID) =>
        parameterID == 0 ? FindFault<bool>(parameter, parameterID) : NoSuchParameter(parameterID);
}
