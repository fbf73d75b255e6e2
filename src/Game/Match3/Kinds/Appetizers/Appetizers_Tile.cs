namespace Lumavale.Match3;

/// <summary>A covered tray: the first hit takes the lid, each later one an item.</summary>
public class Appetizers_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, int collectables, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public int CollectablesRemaining { get; set; } = collectables;

    public bool LidRemoved { get; set; }

    // The hit that takes the lid is not counted.
    public override int SimaltaniousHomingTargets => CollectablesRemaining;
}
