namespace Lumavale.Match3;

/// <summary>The player sees a disco ball burst.</summary>
public record struct DiscoBallBombExplodedEvent(bool EventInvokedByHint) : IBoosterEvent;
