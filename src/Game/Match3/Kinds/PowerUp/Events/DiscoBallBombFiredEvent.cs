namespace Lumavale.Match3;

/// <summary>A disco ball starts, alone or with a power-up of another type.</summary>
public record struct DiscoBallBombFiredEvent(bool EventInvokedByHint) : IBoosterEvent;
