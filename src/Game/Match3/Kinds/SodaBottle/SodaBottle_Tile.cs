namespace Lumavale.Match3;

/// <summary>Collects pieces of its colour from the whole board. When it is full, it fires a rocket in its direction.</summary>
public class SodaBottle_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, Direction direction, TileColour colour, int priority, LevelTile entry = default)
    : Tile(kind, position, health, direction is Direction.Up or Direction.Down ? new(1, 2) : new(2, 1), entry)
{
    public Direction Direction { get; } = direction;

    public TileColour Colour { get; } = colour;

    /// <summary>The bottles of one colour fill in this order, lowest first.</summary>
    public int Priority { get; } = priority;

    public int CollectablesRemaining { get; set; } = health;

    /// <summary>Number of pieces that the bottles before this one need.</summary>
    public int TotalAdditionalTiles { get; set; }

    /// <summary>The number of cleared pieces at which this bottle is full.</summary>
    public int TotalCollectedTiles => MaxHealth + TotalAdditionalTiles;
}
