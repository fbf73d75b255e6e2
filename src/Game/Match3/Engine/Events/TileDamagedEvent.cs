namespace Lumavale.Match3;

public readonly record struct TileDamagedEvent(Tile Tile, int Health, string TileName, bool IsInGoal);
