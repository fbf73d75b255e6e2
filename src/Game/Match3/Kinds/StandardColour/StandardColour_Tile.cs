namespace Lumavale.Match3;

/// <summary>The plain coloured piece.</summary>
public class StandardColour_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, TileColour colour, LevelTile entry = default)
    : Tile(kind, position, health, BoardSize.One, entry), IMatchableTile
{
    public TileColour Colour { get; set; } = colour;

    public override int LayoutHash => unchecked(base.LayoutHash * 31 + (int)Colour);

    public override string ToString() => $"{base.ToString()} ({Colour})";
}
