namespace Lumavale.Match3;

public readonly record struct LevelWonEvent(Match3Level Level, uint LevelID);
