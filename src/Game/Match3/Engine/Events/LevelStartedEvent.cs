namespace Lumavale.Match3;

/// <summary>Play starts, or goes on after a continue (then the level is not new).</summary>
public readonly record struct LevelStartedEvent(bool IsNewLevel);
