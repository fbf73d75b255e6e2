namespace Lumavale.Match3;

/// <summary>A bar of crystal on its rock, which stands at the tile's position.</summary>
public class Crystal_Tile : Retracting_Tile
{
    public Crystal_Tile(BaseTileArchetype kind, BoardPosition position, Direction direction, int collectables, LevelTile entry = default)
        : base(kind, position, collectables, SizeOf(direction, collectables), direction, entry)
    {
        CollectablesTotal = CollectablesRemaining = collectables;
        InverseSpawnDirection = direction is Direction.Down or Direction.Left;
    }

    public static BoardSize SizeOf(Direction direction, int collectables) =>
        direction is Direction.Up or Direction.Down ? new(1, collectables + 1) : new(collectables + 1, 1);
}
