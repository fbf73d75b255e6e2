namespace Lumavale.Match3;

/// <summary>Two rockets start together.</summary>
public record struct QuadRocketFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
