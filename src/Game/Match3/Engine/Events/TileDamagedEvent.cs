namespace Lumavale.Match3;

/// <summary>Hits that sound alike hash alike, whichever tile they met.</summary>
public readonly record struct TileDamagedEvent(Tile Tile, int Health, string TileName, bool IsInGoal)
{
    /// <summary>From a kind that tells its hits itself.</summary>
    public TileDamagedEvent(Tile tile, int left) : this(tile, left, tile.TileArchetype.Name, IsInGoal: false) { }

    public override int GetHashCode() => HashCode.Combine(Health, IsInGoal, TileName);
}
