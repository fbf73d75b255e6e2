namespace Lumavale.UI;

/// <summary>Plays how a panel opens and closes. A component of the panel's object, or made by the panel for its animator.</summary>
public interface IPanelAnimationHandler
{
    /// <summary>True when the animation has played to its end, false when a newer request has taken its place.</summary>
    Task<bool> TurnOn();

    /// <inheritdoc cref="TurnOn"/>
    Task<bool> TurnOff();
}
