namespace Lumavale.Match3;

/// <summary>Two disco balls start together.</summary>
public record struct DoubleDiscoBallBombFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
