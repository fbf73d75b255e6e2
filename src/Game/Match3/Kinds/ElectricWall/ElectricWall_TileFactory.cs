namespace Lumavale.Match3;

/// <summary>A level says of each wall whether it begins charged.</summary>
public class ElectricWall_TileFactory : TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new ElectricWall_Tile(TileArchetype, position, StartingHealth, entry);

    protected override string? OnValidateParameter(string parameter, int parameterID) =>
        parameterID == 0 ? FindFault<bool>(parameter, parameterID) : NoSuchParameter(parameterID);
}
