namespace Lumavale.Match3;

/// <summary>Hits that sound alike hash alike, whichever tile they met.</summary>
public readonly record struct TileDamagedEvent(Tile Tile, int Health, string TileName, bool IsInGoal)
{
    public override int GetHashCode() => HashCode.Combine(Health, IsInGoal, TileName);
}
