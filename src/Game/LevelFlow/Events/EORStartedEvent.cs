namespace Lumavale.LevelFlow;

/// <summary>A move that was left has become a power-up, in the bonus at the end of a won level.</summary>
public readonly record struct EORStartedEvent;
