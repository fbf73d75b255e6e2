namespace Lumavale.Match3;

/// <summary>A power-up is about to go off.</summary>
public record struct BombPrependEvent(bool EventInvokedByHint) : IBoosterEvent;
