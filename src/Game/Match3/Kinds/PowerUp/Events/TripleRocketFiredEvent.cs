namespace Lumavale.Match3;

/// <summary>A bomb and a rocket start together.</summary>
public record struct TripleRocketFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
