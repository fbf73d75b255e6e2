namespace Lumavale.Match3;

/// <summary>A message about a power-up; the sender is the power-up.</summary>
public interface IBoosterEvent
{
    /// <summary>True for a message from a copy of the board, on which moves are tried out. The rules send no such message.</summary>
    bool EventInvokedByHint { set; }
}
