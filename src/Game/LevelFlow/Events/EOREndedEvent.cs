namespace Lumavale.LevelFlow;

/// <summary>The bonus is over, or the player has skipped the rest of it.</summary>
public readonly record struct EOREndedEvent;
