namespace Lumavale.Screens.Level;

/// <summary>
/// A page of the offers below the popup of a level without moves. It sits at the root of a template in any folder called "continue-offers",
/// 900 by 340 large, and finds the <see cref="PNL_EORLose"/> above it.
/// </summary>
public abstract class ContinueOffer : Component
{
    /// <summary>Fills the page, which may be off; false when there is nothing to offer.</summary>
    public abstract bool TryShow();
}
