namespace Lumavale.Match3;

/// <summary>Draws in a chain of honey, one for each hit.</summary>
public class HoneyComb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, Direction direction, Honey_TileFactory honeyTileFactory, LevelTile entry = default)
    : Retracting_Tile(kind, position, health, size, direction, entry)
{
    public Honey_TileFactory HoneyTileFactory { get; } = honeyTileFactory;
}
