namespace Lumavale.Match3;

/// <summary>A level gives each bottle its direction, colour, number of pieces and place in the order of its colour.</summary>
public class SodaBottle_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        var direction = entry.GetParameter<Direction>(0);
        var colour = entry.GetParameter<TileColour>(1);
        if (colour == TileColour.Wildcard) throw new FormatException("A soda bottle drinks one plain colour");
        return new SodaBottle_Tile(TileArchetype, position, entry.GetParameter<int>(2), direction, colour, entry.GetParameter<int>(3), entry);
    }

    protected override string? OnValidateParameter(string parameter, int parameterID) => parameterID switch
    {
        0 => FindFault<Direction>(parameter, parameterID),
        1 => FindFault<TileColour>(parameter, parameterID),
        2 or 3 => FindFault<int>(parameter, parameterID),
        _ => NoSuchParameter(parameterID),
    };
}
