namespace Lumavale.Match3;

/// <summary>A level gives the colours in their order, one for each parameter; "none" ends them early.</summary>
public class LightBulb_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        var colours = Enumerable.Range(0, Parameters.Length)
            .Select(entry.GetParameter<string>)
            .TakeWhile(colour => !IsEnd(colour))
            .Select((colour, index) => Declared(Enum.Parse<TileColour>(colour), index));
        return new LightBulb_Tile(TileArchetype, position, StartingHealth, Size, [.. colours], entry);
    }

    protected override string? OnValidateParameter(string parameter, int parameterID) => IsEnd(parameter) ? null : FindFault<TileColour>(parameter, parameterID);

    static bool IsEnd(string colour) => colour.Equals("none", StringComparison.OrdinalIgnoreCase);
}
