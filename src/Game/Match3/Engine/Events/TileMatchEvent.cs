namespace Lumavale.Match3;

/// <summary>The hash code leaves out the tiles themselves, because messages with the same hash code share one sound.</summary>
public readonly record struct TileMatchEvent(int CurrentMatchStreak, TileColour TileColour, int TileCount, Tile[] Tiles, bool IsInGoal)
{
    public override int GetHashCode() => HashCode.Combine(CurrentMatchStreak, TileColour, TileCount, IsInGoal);
}
