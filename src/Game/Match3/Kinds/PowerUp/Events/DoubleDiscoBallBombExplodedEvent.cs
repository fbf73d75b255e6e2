namespace Lumavale.Match3;

/// <summary>The player sees two disco balls burst together.</summary>
public record struct DoubleDiscoBallBombExplodedEvent(bool EventInvokedByHint) : IBoosterEvent;
