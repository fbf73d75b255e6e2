namespace Lumavale.Screens.Level;

/// <summary>
/// Shows one thing that giving up would cost. It sits at the root of a template in any folder called "level-losses": 380 by 300 large, or 788 wide
/// for a kind that is shown by itself.
/// </summary>
public abstract class LossBlock : Component
{
    public abstract LossKind Kind { get; }

    /// <summary>Fills the block, which is off, and answers what the summary calls the loss; nothing when there is nothing to lose.</summary>
    public abstract LocSubstring? TryShow();

    /// <summary>The player has given up after a first move. True leads to the hub instead of the next try.</summary>
    public virtual bool GiveUp() => false;
}
