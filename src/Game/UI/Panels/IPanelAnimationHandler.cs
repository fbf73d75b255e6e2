namespace Lumavale.UI;

/// <summary>
/// Plays the animations with which a panel opens and closes. It is a component on the panel's object, or the panel creates it for its animator.
/// </summary>
public interface IPanelAnimationHandler
{
    /// <summary>True when the animation has played to its end, false when a newer request has taken its place.</summary>
    Task<bool> TurnOn();

    /// <inheritdoc cref="TurnOn"/>
    Task<bool> TurnOff();
}
