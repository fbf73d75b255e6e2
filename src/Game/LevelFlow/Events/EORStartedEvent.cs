namespace Lumavale.LevelFlow;

/// <summary>Moves that were left have become a power-up, in the bonus at the end of a won level.</summary>
public readonly record struct EORStartedEvent;
