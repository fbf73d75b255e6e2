namespace Lumavale.Match3;

/// <summary>Matches that sound alike hash alike, whichever tiles made them.</summary>
public readonly record struct TileMatchEvent(int CurrentMatchStreak, TileColour TileColour, int TileCount, Tile[] Tiles, bool IsInGoal)
{
    public override int GetHashCode() => HashCode.Combine(CurrentMatchStreak, TileColour, TileCount, IsInGoal);
}
