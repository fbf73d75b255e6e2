namespace Lumavale.Match3;

public readonly record struct LevelCompleteEvent(Match3GameState CompleteState, Match3Level Level, uint LevelID);
