namespace Lumavale.LevelFlow;

/// <summary>The bonus at the end of a won level is over, or the player has skipped the rest of it.</summary>
public readonly record struct EOREndedEvent;
