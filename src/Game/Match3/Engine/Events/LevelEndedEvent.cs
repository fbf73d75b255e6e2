namespace Lumavale.Match3;

/// <summary>
/// The board is about to go. <see cref="LevelCompleted"/> is true for a lost level, too, and <see cref="LevelActive"/> is false when none was played.
/// </summary>
public readonly record struct LevelEndedEvent(bool LevelCompleted, bool LevelActive);
