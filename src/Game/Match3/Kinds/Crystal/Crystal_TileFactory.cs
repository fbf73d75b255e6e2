namespace Lumavale.Match3;

/// <summary>A level gives each crystal its direction and its number of pieces; with its rock it is one cell longer.</summary>
public class Crystal_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        var direction = entry.GetParameter<Direction>(0);
        int pieces = entry.GetParameter<int>(1);
        if (!Enum.IsDefined(direction)) throw new ArgumentOutOfRangeException(nameof(entry), direction, "A crystal points in one of the four directions");
        if (pieces < 1) throw new ArgumentOutOfRangeException(nameof(entry), pieces, "A crystal has at least one piece");
        return new Crystal_Tile(TileArchetype, position, direction, Declared(pieces, parameterID: 1), entry);
    }

    protected override string? OnValidateParameter(string parameter, int parameterID) => parameterID switch
    {
        0 => FindFault<Direction>(parameter, parameterID),
        1 => FindFault<int>(parameter, parameterID),
        _ => NoSuchParameter(parameterID),
    };
}
