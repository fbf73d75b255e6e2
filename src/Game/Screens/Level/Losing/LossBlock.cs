namespace Lumavale.Screens.Level;

/// <summary>
/// Shows one thing that a player loses by giving up. It belongs on the root of a template in any folder called "level-losses". The root must be 380 by 300
/// large, or 788 wide for a kind that is always shown alone.
/// </summary>
public abstract class LossBlock : Component
{
    public abstract LossKind Kind { get; }

    /// <summary>Fills the block, which is switched off, and returns the loss in words for the summary. Null when there is nothing to lose.</summary>
    public abstract LocSubstring? TryShow();

    /// <summary>Called when the player gives up after the first move. Returns true to lead to the hub instead of the next try.</summary>
    public virtual bool GiveUp() => false;
}
