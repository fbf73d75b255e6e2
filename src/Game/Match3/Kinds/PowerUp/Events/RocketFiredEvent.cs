namespace Lumavale.Match3;

/// <summary>A rocket starts, alone or where a flyer has carried it.</summary>
public record struct RocketFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
