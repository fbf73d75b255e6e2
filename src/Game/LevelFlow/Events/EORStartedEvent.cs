namespace Lumavale.LevelFlow;

/// <summary>In the bonus at the end of a won level, moves that were left have become a power-up. Each power-up sends it, not only the first.</summary>
public readonly record struct EORStartedEvent;
