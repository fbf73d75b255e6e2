namespace Lumavale.Match3;

/// <summary>A jar that draws in its chain of honey, one piece for each hit.</summary>
public class HoneyComb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size,
    Direction direction, Honey_TileFactory honeyTileFactory, LevelTile entry = default)
    : Retracting_Tile(kind, position, health, size, direction, entry)
{
    public Honey_TileFactory HoneyTileFactory { get; } = honeyTileFactory;
}
