namespace Lumavale.Match3;

/// <summary>A message about a power-up; the sender is the power-up.</summary>
public interface IBoosterEvent
{
    /// <summary>Nobody sees the board on which it happened. The rules send no such message.</summary>
    bool EventInvokedByHint { set; }
}
