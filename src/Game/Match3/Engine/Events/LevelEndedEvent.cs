namespace Lumavale.Match3;

public readonly record struct LevelEndedEvent(bool LevelCompleted, bool LevelActive);
