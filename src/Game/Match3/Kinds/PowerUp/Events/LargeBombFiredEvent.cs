namespace Lumavale.Match3;

/// <summary>A bomb goes off, alone or where a flyer has carried it.</summary>
public record struct LargeBombFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
