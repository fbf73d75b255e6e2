namespace Lumavale.Match3;

/// <summary>A level gives the colours in their order, one for each parameter; "none" ends them early.</summary>
public class LightBulb_TileFactory : Standard_TileFactory
{
    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        var colours = Enumerable.Range(0, Parameters.Length)
            .Select(entry.GetParameter<string>)
            .TakeWhile(colour => !colour.Equals("none", StringComparison.OrdinalIgnoreCase))
            .Select((colour, index) => Declared(Enum.Parse<TileColour>(colour), index));
        return new LightBulb_Tile(TileArchetype, position, StartingHealth, Size, [.. colours], entry);
    }
}
