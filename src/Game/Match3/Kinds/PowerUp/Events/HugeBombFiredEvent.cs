namespace Lumavale.Match3;

/// <summary>Two bombs go off together.</summary>
public record struct HugeBombFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
