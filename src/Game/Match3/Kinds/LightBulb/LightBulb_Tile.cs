namespace Lumavale.Match3;

/// <summary>Shows one colour after another; only a match of the colour it shows hurts it.</summary>
public class LightBulb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, IEnumerable<TileColour> colours, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public IReadOnlyList<TileColour> Colours { get; } = [.. colours];

    public int ColourIndex { get; set; }

    public TileColour Colour => Colours[ColourIndex];
}
