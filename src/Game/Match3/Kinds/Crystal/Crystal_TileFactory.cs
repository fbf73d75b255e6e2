namespace Lumavale.Match3;

/// <summary>A level gives each crystal its direction and its number of pieces; with its rock it is one cell longer.</summary>
public class Crystal_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        new Crystal_Tile(TileArchetype, position, entry.GetParameter<Direction>(0), Declared(entry.GetParameter<int>(1), 1), entry);

    protected override string? OnValidateParameter(string parameter, int parameterID) => parameterID switch
    {
        0 => FindFault<Direction>(parameter, parameterID),
        1 => FindFault<int>(parameter, parameterID),
        _ => NoSuchParameter(parameterID),
    };
}
