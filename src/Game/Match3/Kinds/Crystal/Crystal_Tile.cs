namespace Lumavale.Match3;

/// <summary>A bar of crystal that power-ups grind down from its far end.</summary>
public class Crystal_Tile : Tile
{
    public Crystal_Tile(BaseTileArchetype kind, BoardPosition position, Direction direction, int collectables, LevelTile entry = default)
        : base(kind, position, collectables, direction is Direction.Up or Direction.Down ? new(1, collectables + 1) : new(collectables + 1, 1), entry)
    {
        Direction = direction;
        CollectablesTotal = CollectablesRemaining = collectables;
        InverseSpawnDirection = direction is Direction.Down or Direction.Left;
    }

    public int CollectablesTotal { get; }

    public int CollectablesRemaining { get; set; }

    /// <summary>Where the bar points from its anchor.</summary>
    public Direction Direction { get; }

    public override int SimaltaniousHomingTargets => CollectablesRemaining;
}
