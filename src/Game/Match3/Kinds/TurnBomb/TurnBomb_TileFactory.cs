namespace Lumavale.Match3;

/// <summary>A level gives each bomb its colour and the number of moves until it explodes.</summary>
public class TurnBomb_TileFactory : StandardColour_TileFactory
{
    public int TurnsRemoved { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) => new TurnBomb_Tile(
        TileArchetype, position, StartingHealth, Declared(entry.GetParameter<TileColour>(0), 0), entry.GetParameter<int>(1), TurnsRemoved, entry);

    protected override string? OnValidateParameter(string parameter, int parameterID) => parameterID switch
    {
        0 => FindFault<TileColour>(parameter, parameterID),
        1 => FindFault<int>(parameter, parameterID),
        _ => NoSuchParameter(parameterID),
    };
}
