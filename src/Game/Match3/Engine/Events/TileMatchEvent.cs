namespace Lumavale.Match3;

public readonly record struct TileMatchEvent(int CurrentMatchStreak, TileColour TileColour, int TileCount, Tile[] Tiles, bool IsInGoal);
