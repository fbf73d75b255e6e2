namespace Lumavale.Match3;

/// <summary>A disco ball has reached one of its pieces; they are counted from 0.</summary>
public record struct DiscoBallBombTargetEvent(int TargetIndex, bool EventInvokedByHint = false) : IBoosterEvent;
