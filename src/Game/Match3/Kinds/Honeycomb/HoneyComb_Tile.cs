namespace Lumavale.Match3;

/// <summary>Draws in a chain of honey, one for each hit.</summary>
public class HoneyComb_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, Direction direction, Honey_TileFactory honeyTileFactory, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public int CollectablesTotal { get; set; }

    public int CollectablesRemaining { get; set; }

    /// <summary>Where the chain leads.</summary>
    public Direction Direction { get; } = direction;

    public Honey_TileFactory HoneyTileFactory { get; } = honeyTileFactory;

    public override int SimaltaniousHomingTargets => CollectablesRemaining;
}
