namespace Lumavale.Match3;

/// <summary>The hash code leaves out the tile itself, because messages with the same hash code share one sound.</summary>
public readonly record struct TileDamagedEvent(Tile Tile, int Health, string TileName, bool IsInGoal)
{
    /// <summary>For kinds that send this message themselves, and don't tell whether a goal wants the tile.</summary>
    public TileDamagedEvent(Tile tile, int health) : this(tile, health, tile.TileArchetype.Name, IsInGoal: false) { }

    public override int GetHashCode() => HashCode.Combine(Health, IsInGoal, TileName);
}
