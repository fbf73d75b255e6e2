namespace Lumavale.Match3;

/// <summary>Shows one colour after another; only a match of the colour it shows hurts it.</summary>
public class LightBulb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, IReadOnlyList<TileColour> colours, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public IReadOnlyList<TileColour> Colours { get; } = colours.Count > 0 ? colours : throw new ArgumentException("Light bulbs need at least one colour");

    public int ColourIndex { get; set; }

    public TileColour Colour => Colours[ColourIndex];

    /// <summary>Number of colour changes that wait for the end of a disco ball's effect.</summary>
    internal int ChangesDue { get; set; }

    /// <summary>True once all bulbs are out. The box stands a moment longer, and goals would count any further hit.</summary>
    public override bool IsDamageDisabled(BoardState board) => Health < 1;
}
