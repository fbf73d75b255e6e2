namespace Lumavale.Screens.Level;

/// <summary>
/// A page with an offer, below the popup that is shown when a level has no moves left. It belongs on the root of a template in any folder called
/// "continue-offers". The root must be 900 by 340 large, and <see cref="PNL_EORLose"/> is above it in the tree.
/// </summary>
public abstract class ContinueOffer : Component
{
    /// <summary>Fills the page, which can be switched off; false when there is nothing to offer.</summary>
    public abstract bool TryShow();
}
