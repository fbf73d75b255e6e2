namespace Lumavale.Match3;

/// <summary>A box of light bulbs, all in one colour. Each move brings the next colour.</summary>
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
