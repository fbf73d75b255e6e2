namespace Lumavale.Match3;

/// <summary>A flyer has hit what it aimed at.</summary>
public record struct HomingBombLandedEvent(bool EventInvokedByHint) : IBoosterEvent;
