namespace Lumavale.Match3;

/// <summary>A box that feels only matches of its colour.</summary>
public class ColouredBox_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, TileColour boxColour, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public TileColour BoxColour { get; } = boxColour;
}
