namespace Lumavale.Match3;

/// <summary>The player sees two disco balls explode.</summary>
public record struct DoubleDiscoBallBombExplodedEvent(bool EventInvokedByHint) : IBoosterEvent;
