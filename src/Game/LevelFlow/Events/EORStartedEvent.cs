namespace Lumavale.LevelFlow;

/// <summary>A left move has become a power-up: the bonus is on its way.</summary>
public readonly record struct EORStartedEvent;
